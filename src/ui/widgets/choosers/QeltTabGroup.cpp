#include "ui/widgets/choosers/QeltTabGroup.h"

#include <algorithm>

#include "engine/tasks/Task.h"

namespace Qelt::UI {

REGISTER_TYPE(QeltTabGroup);

namespace {

Task CallInNextFrame(Callback<> callback) {
    co_await Wait::NextFrame();
    callback();
}

}  // namespace

void QeltTabGroup::Describe(Fields& fields) {
    ToggleGroup::Describe(fields);
    fields.Field("isVertical", &QeltTabGroup::isVertical);
    fields.Field("Tabs", &QeltTabGroup::Tabs);
    fields.Field("Pages", &QeltTabGroup::Pages);
    fields.Field("mDefaultTab", &QeltTabGroup::defaultTab_);
}

void QeltTabGroup::RegisterTab(QeltTab& tab, bool registerToggle) {
    if (registerToggle) Register(tab);
    if (std::ranges::count(TabList, Ref(&tab)) == 0) TabList.emplace_back(tab);
}

void QeltTabGroup::UnregisterTab(QeltTab& tab, bool unregisterToggle) {
    if (unregisterToggle) Unregister(tab);
    std::erase(TabList, Ref(&tab));
}

void QeltTabGroup::TurnTabOn(Ref<QeltTab> tab, Callback<> onTurnOn) {
    CurTab = tab;
    if (tab) {
        tab->SetOn(true);
        TurnOthersOff(*tab);
    }
    if (onTurnOn) StartTask(CallInNextFrame(std::move(onTurnOn)));
}

void QeltTabGroup::TurnTabOn(std::string_view tabTag, Callback<> onTurnOn) {
    TurnTabOn(FindByTag(tabTag), std::move(onTurnOn));
}

void QeltTabGroup::SetDefaultTabOn(std::string_view tabTag) {
    if (const Ref<QeltTab> tab = FindByTag(tabTag)) defaultTab_ = tab;
}

void QeltTabGroup::AddSingleTabClickEvent(Ref<QeltTab> tab, const QeltTab::PointerTabFunc& listener) {
    if (tab) tab->AddTabClickEvent(listener);
}

void QeltTabGroup::RemoveSingleTabClickEvent(Ref<QeltTab> tab, const QeltTab::PointerTabFunc& listener) {
    if (tab) tab->RemoveTabClickEvent(listener);
}

void QeltTabGroup::AddTabsClickEvent(const QeltTab::PointerTabFunc& listener) {
    for (const Ref<QeltTab>& tab : TabList) AddSingleTabClickEvent(tab, listener);
}

void QeltTabGroup::RemoveTabsClickEvent(const QeltTab::PointerTabFunc& listener) {
    for (const Ref<QeltTab>& tab : TabList) RemoveSingleTabClickEvent(tab, listener);
}

// Switches the default tab off and on again, because a tab shows its pages only when its state changes, and the tab may
// already be on.
void QeltTabGroup::FirstFrame() {
    if (!defaultTab_) return;
    const bool allowed = std::exchange(allowNoneOn, true);
    defaultTab_->SetOn(false);
    allowNoneOn = allowed;
    TurnTabOn(defaultTab_);
}

Ref<QeltTab> QeltTabGroup::FindByTag(std::string_view tabTag) const {
    const auto found = std::ranges::find_if(TabList, [&](const auto& tab) { return tab && tab->TabTag == tabTag; });
    return found == TabList.end() ? nullptr : *found;
}

Ref<QeltTab> QeltTabGroup::Neighbour(int step) const {
    const auto current = std::ranges::find(TabList, CurTab);
    if (current == TabList.end()) return nullptr;
    return TabList[(current - TabList.begin() + step + std::ssize(TabList)) % std::ssize(TabList)];
}

}  // namespace Qelt::UI
