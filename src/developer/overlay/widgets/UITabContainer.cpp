#include "developer/overlay/widgets/UITabContainer.h"

#include "engine/ui/graphics/Image.h"

namespace Qelt::TechArtTool {

REGISTER_TYPE(UITabBase);
REGISTER_TYPE(UITabContainer);

void UITabBase::Describe(Fields& fields) {
    fields.Field("goMenu", &UITabBase::goMenu);
    fields.Operation("Do", &UITabBase::Do);
}

void UITabBase::Do() { Owner().GetComponentAbove<UITabContainer>()->SetActive(this); }

void UITabContainer::Describe(Fields& fields) {
    fields.Field("tabColorON", &UITabContainer::tabColorON);
    fields.Field("tabColorOFF", &UITabContainer::tabColorOFF);
    fields.Operation("SetIdx", &UITabContainer::SetIdx);
    fields.Operation("HideAllMenus", &UITabContainer::HideAllMenus);
}

void UITabContainer::SetActive(Ref<UITabBase> chosen) {
    for (const Ref<UITabBase>& tab : Tabs()) {
        tab->Owner().GetComponent<Image>()->SetColor(tab == chosen ? tabColorON : tabColorOFF);
        tab->goMenu->SetActive(tab == chosen);
    }
}

void UITabContainer::SetIdx(int index) {
    const std::vector<Ref<UITabBase>> tabs = Tabs();
    if (index >= 0 && index < std::ssize(tabs)) SetActive(tabs[index]);
}

void UITabContainer::HideAllMenus() {
    for (const Ref<UITabBase>& tab : Tabs()) tab->goMenu->SetActive(false);
}

}  // namespace Qelt::TechArtTool
