/*
 * Fills the box from its data when it is shown, and runs both callbacks when it is hidden.
 */
#include "ui/notices/UIGoodsTips.h"

#include "ui/widgets/QeltImage.h"
#include "ui/widgets/UICmpTools.h"

namespace UI {

void UIGoodsTips::OnShown() {
    UIBase::OnShown();
    const auto data = DataAs<UIGoodsTipsData>();
    if (!data) return;
    SetTopTitle(data->topTitle);
    SetButtonTitle(data->goodsBtnTitle);
    const auto picture = GetComponent<Qelt::UI::QeltImage>("Root/Goods1");
    if (picture && !data->goodsPath.empty()) UICmpTools::SetImage(picture, data->goodsPath, /*asyncMode=*/true);
}

void UIGoodsTips::OnHidden() {
    // Keeps the data alive, because the base `OnHidden` clears `InitData` before the callbacks
    // run.
    const auto data = DataAs<UIGoodsTipsData>();
    OneButtonBox::OnHidden();
    if (!data) return;
    data->cliclCallBack();
    data->clickGoodBtnCallBack();
}

}  // namespace UI
