#pragma once

#include "engine/ui/controls/ToggleGroup.h"
#include "ui/widgets/choosers/QeltTab.h"

namespace Qelt::UI {

/// A toggle group for tabs. `TabList` contains the enabled tabs in the order of their registration.
class QeltTabGroup final : public ToggleGroup {
public:
    static void Describe(Fields& fields);

    std::vector<Ref<QeltTab>> TabList;
    /// The tab that was last clicked or passed to `TurnTabOn`. Other ways to switch a tab on do not change this field.
    Ref<QeltTab> CurTab;
    // The following three fields are not used.
    bool isVertical = true;
    Ref<SceneObject> Tabs;
    Ref<SceneObject> Pages;

    void RegisterTab(QeltTab& tab, bool registerToggle);
    void UnregisterTab(QeltTab& tab, bool unregisterToggle);

    /// `onTurnOn` is called in the next frame, after the pages have changed. It is also called if the tab does not
    /// exist.
    void TurnTabOn(Ref<QeltTab> tab, Callback<> onTurnOn = nullptr);
    void TurnTabOn(std::string_view tabTag, Callback<> onTurnOn = nullptr);

    /// Sets the tab that is switched on in the group's first frame. Ignores an unknown tag.
    void SetDefaultTabOn(Ref<QeltTab> tab) { defaultTab_ = tab; }
    void SetDefaultTabOn(std::string_view tabTag);

    void AddSingleTabClickEvent(Ref<QeltTab> tab, const QeltTab::PointerTabFunc& listener);
    void RemoveSingleTabClickEvent(Ref<QeltTab> tab, const QeltTab::PointerTabFunc& listener);
    void AddTabsClickEvent(const QeltTab::PointerTabFunc& listener);
    void RemoveTabsClickEvent(const QeltTab::PointerTabFunc& listener);

    /// Returns the first tab if the current tab is the last. Returns null if the current tab is not in `TabList`.
    Ref<QeltTab> FindNextTab() const { return Neighbour(1); }
    /// Returns the last tab if the current tab is the first. Returns null if the current tab is not in `TabList`.
    Ref<QeltTab> FindPreviousTab() const { return Neighbour(-1); }
    /// Does nothing, because tabs have no second level.
    void SubTab(int /*index*/) {}

private:
    void FirstFrame() override;
    Ref<QeltTab> FindByTag(std::string_view tabTag) const;
    Ref<QeltTab> Neighbour(int step) const;

    Ref<QeltTab> defaultTab_;
};

}  // namespace Qelt::UI
