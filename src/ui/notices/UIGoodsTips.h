#pragma once

#include "ui/notices/OneButtonBox.h"

namespace UI {

struct UIGoodsTipsData : UIData {
    /// Called when the box is hidden.
    Callback<> cliclCallBack;
    /// Called after `cliclCallBack`, whichever button was pressed.
    Callback<> clickGoodBtnCallBack;
    std::string topTitle;
    /// The path of the picture, for `UICmpTools::SetImage`. If empty, the picture stays unchanged.
    std::string goodsPath;
    std::string goodsBtnTitle;
};

/// A box that presents one item, opened by `UITools::ShowGoodsTips`.
class UIGoodsTips final : public OneButtonBox {
private:
    std::string assetPath() const override { return "Common/GoodsBox/UIGoodsBox"; }
    void OnShown() override;
    void OnHidden() override;
    void OnClickCloseBtn() override { PlayClose(); }
    void OnClickButtonBtn() override { OnClickCloseBtn(); }
};

}  // namespace UI
