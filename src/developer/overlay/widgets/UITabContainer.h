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

    /// Answers the click.
    virtual void Do();
};

/// A plain strip of tabs: the chosen one has a colour of its own, and only its page shows. Inactive tabs do not count.
class UITabContainer : public Component {
public:
    static void Describe(Fields& fields);

    Color tabColorON = Color::White();
    Color tabColorOFF = Color::White();

    virtual void SetActive(Ref<UITabBase> chosen);
    /// An index without a tab changes nothing.
    void SetIdx(int index);
    void HideAllMenus();

private:
    std::vector<Ref<UITabBase>> Tabs() const { return Owner().GetComponentsBelow<UITabBase>(Among::Active); }
};

}  // namespace Qelt::TechArtTool
