#include "ui/widgets/choosers/QeltTab.h"

#include "engine/tasks/Task.h"
#include "ui/widgets/choosers/QeltTabGroup.h"

namespace Qelt::UI {

REGISTER_TYPE(QeltTab);

namespace {

Task SwitchInNextFrame(Ref<SceneObject> object, bool active) {
    co_await Wait::NextFrame();
    if (object) object->SetActive(active);
}

}  // namespace

void QeltTab::Describe(Fields& fields) {
    Toggle::Describe(fields);
    fields.Field("TabPage", &QeltTab::TabPage);
    fields.Field("TabTag", &QeltTab::TabTag);
    fields.Field("BackGround", &QeltTab::BackGround);
    fields.Field("Activate", &QeltTab::Activate);
    fields.Field("DeActivate", &QeltTab::DeActivate);
}

void QeltTab::OnValueChanged(bool isOn) {
    for (const Ref<SceneObject>& page : TabPage) Set(page, isOn);
    if (tinted) tinted->SetCulled(isOn);
    SetSubChild(isOn);
}

void QeltTab::SetSubChild(bool active) {
    for (const Ref<SceneObject>& object : Activate) Set(object, active);
    for (const Ref<SceneObject>& object : DeActivate) Set(object, !active);
}

void QeltTab::Set(Ref<SceneObject> object, bool state) {
    if (object) StartTask(SwitchInNextFrame(object, state));
}

void QeltTab::WhenClicked(const PointerEvent& event) {
    Toggle::WhenClicked(event);
    if (Group) Group->CurTab = this;
    onTabClick_.Invoke(this, event);
}

void QeltTab::WhenEnabled() {
    Toggle::WhenEnabled();
    if (TabTag.empty()) TabTag = Owner().Name();
    onValueChanged.Add(Bind(this, &QeltTab::OnValueChanged));
    if (GetGroup()) Group = GetGroup().As<QeltTabGroup>();
    if (Group) Group->RegisterTab(*this, /*registerToggle=*/true);
    SetSubChild(IsOn());
}

void QeltTab::WhenDisabled() {
    Toggle::WhenDisabled();
    onValueChanged.Remove(Bind(this, &QeltTab::OnValueChanged));
    if (Group) Group->UnregisterTab(*this, /*unregisterToggle=*/true);
}

}  // namespace Qelt::UI
