#pragma once

#include "engine/ui/controls/ToggleGroup.h"
#include "ui/widgets/choosers/QeltTab.h"

namespace Qelt::UI {

/// The enabled tabs that name this group, in the order in which they came.
class QeltTabGroup final : public ToggleGroup {
public:
    static void Describe(Fields& fields);

    std::vector<Ref<QeltTab>> TabList;
    /// The one that was last clicked or given to `TurnTabOn`; a tab that is turned on otherwise does not count.
    Ref<QeltTab> CurTab;
    // For whoever lays the group out; it does not read them itself.
    bool isVertical = true;
    Ref<SceneObject> Tabs;
    Ref<SceneObject> Pages;

    void RegisterTab(QeltTab& tab, bool registerToggle);
    void UnregisterTab(QeltTab& tab, bool unregisterToggle);

    /// `onTurnOn` comes a frame later, when the pages have changed; also without a tab.
    void TurnTabOn(Ref<QeltTab> tab, Callback<> onTurnOn = nullptr);
    void TurnTabOn(std::string_view tabTag, Callback<> onTurnOn = nullptr);

    /// The tab that is turned on in the first frame. An unknown tag changes nothing.
    void SetDefaultTabOn(Ref<QeltTab> tab) { defaultTab_ = tab; }
    void SetDefaultTabOn(std::string_view tabTag);

    void AddSingleTabClickEvent(Ref<QeltTab> tab, const QeltTab::PointerTabFunc& listener);
    void RemoveSingleTabClickEvent(Ref<QeltTab> tab, const QeltTab::PointerTabFunc& listener);
    void AddTabsClickEvent(const QeltTab::PointerTabFunc& listener);
    void RemoveTabsClickEvent(const QeltTab::PointerTabFunc& listener);

    /// Round the ends; empty while the current tab is not listed.
    Ref<QeltTab> FindNextTab() const { return Neighbour(1); }
    /// Round the ends; empty while the current tab is not listed.
    Ref<QeltTab> FindPreviousTab() const { return Neighbour(-1); }
    /// Does nothing: tabs have no second level.
    void SubTab(int /*index*/) {}

private:
    void FirstFrame() override;
    Ref<QeltTab> FindByTag(std::string_view tabTag) const;
    Ref<QeltTab> Neighbour(int step) const;

    Ref<QeltTab> defaultTab_;
};

}  // namespace Qelt::UI
