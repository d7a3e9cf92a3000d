#include "ui/widgets/choosers/FoldOuts.h"

#include <algorithm>

#include "engine/ui/controls/Button.h"

REGISTER_TYPE(BtnDropDown);
REGISTER_TYPE(DropDownList);

void BtnDropDown::Describe(Fields& fields) {
    fields.Field("ListView", &BtnDropDown::ListView);
    fields.Operation("OnBtnDropDownClicked", &BtnDropDown::OnBtnDropDownClicked);
}

void BtnDropDown::FirstFrame() {
    Owner().GetComponent<Button>()->onClick.Add(Bind(this, &BtnDropDown::OnBtnDropDownClicked));
}

void BtnDropDown::OnBtnDropDownClicked() { ListShowControl(std::exchange(isHidden_, !isHidden_)); }

void DropDownList::Describe(Fields& fields) {
    fields.Field("btnDropDowns", &DropDownList::btnDropDowns);
    fields.Field("listViews", &DropDownList::listViews);
    fields.Field("btnHideUps", &DropDownList::btnHideUps);
    fields.Field("defaultListViewIndex", &DropDownList::defaultListViewIndex);
}

void DropDownList::FirstFrame() {
    for (int index = 0; index < SectionCount(); ++index) {
        btnDropDowns[index]->GetOrAddComponent<Button>()->onClick.Add([list = Ref(this), index] {
            if (list) list->ShowListView(index);
        });
        btnHideUps[index]->GetOrAddComponent<Button>()->onClick.Add(Bind(this, &DropDownList::HideListView));
    }
    ShowListView(defaultListViewIndex);
}

int DropDownList::SectionCount() const {
    return static_cast<int>(std::min({btnDropDowns.size(), listViews.size(), btnHideUps.size()}));
}

void DropDownList::ShowListView(int index) {
    for (int section = 0; section < SectionCount(); ++section) {
        listViews[section]->SetActive(section == index);
        btnDropDowns[section]->SetActive(section != index);
        btnHideUps[section]->SetActive(section == index);
    }
}

namespace Qelt::UI {

REGISTER_TYPE(QeltToggleExpand);

void QeltToggleExpand::Describe(Fields& fields) {
    fields.Field("ControlChildsOn", &QeltToggleExpand::ControlChildsOn);
    fields.Field("ControlChildsOff", &QeltToggleExpand::ControlChildsOff);
    fields.Operation("RefreshControlChilds", &QeltToggleExpand::RefreshControlChilds);
}

void QeltToggleExpand::RefreshControlChilds(bool isOn) {
    // The children's components may change the lists.
    for (const Ref<UiRect>& child : std::vector(ControlChildsOn)) child->Owner().SetActive(isOn);
    for (const Ref<UiRect>& child : std::vector(ControlChildsOff)) child->Owner().SetActive(!isOn);
}

}  // namespace Qelt::UI
