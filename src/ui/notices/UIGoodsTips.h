#pragma once

#include "ui/notices/OneButtonBox.h"

namespace UI {

struct UIGoodsTipsData : UIData {
    /// Both are called when the box is hidden, in this order, whichever button closed it.
    Callback<> cliclCallBack;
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
