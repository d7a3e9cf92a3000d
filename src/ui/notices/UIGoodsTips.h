#pragma once

#include "ui/notices/OneButtonBox.h"

namespace UI {

struct UIGoodsTipsData : UIData {
    /// Called when the box is hidden, whichever button closed it.
    Callback<> cliclCallBack;
    /// Called after `cliclCallBack`.
    Callback<> clickGoodBtnCallBack;
    std::string topTitle;
    /// As `UICmpTools::SetImage` takes it. Empty leaves the picture as it is.
    std::string goodsPath;
    std::string goodsBtnTitle;
};

/// Presents one item, opened by `UITools::ShowGoodsTips`.
class UIGoodsTips final : public OneButtonBox {
private:
    std::string assetPath() const override { return "Common/GoodsBox/UIGoodsBox"; }
    void OnShown() override;
    void OnHidden() override;
    void OnClickCloseBtn() override { PlayClose(); }
    void OnClickButtonBtn() override { OnClickCloseBtn(); }
};

}  // namespace UI
