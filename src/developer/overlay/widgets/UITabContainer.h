#pragma once

#include "engine/maths/Color.h"
#include "engine/scene/SceneObject.h"

namespace Qelt::TechArtTool {

/// A tab below a `UITabContainer`.
class UITabBase : public Component {
public:
    static void Describe(Fields& fields);

    /// The page that the tab shows.
    Ref<SceneObject> goMenu;

    /// Called when the tab is clicked.
    virtual void Do();
};

/// A group of tabs. The selected tab has a different colour, and only its page is visible. Inactive tabs are ignored.
class UITabContainer : public Component {
public:
    static void Describe(Fields& fields);

    Color tabColorON = Color::White();
    Color tabColorOFF = Color::White();

    virtual void SetActive(Ref<UITabBase> chosen);
    /// Does nothing if there is no tab with this index.
    void SetIdx(int index);
    void HideAllMenus();

private:
    std::vector<Ref<UITabBase>> Tabs() const { return Owner().GetComponentsBelow<UITabBase>(Among::Active); }
};

}  // namespace Qelt::TechArtTool
