#pragma once

#include "developer/overlay/menu/UISideMenuBase.h"

namespace Qelt::TechArtTool {

/// The graphics overlay of the world map: a side menu whose pages are made of the small components of "panels", which
/// each show one figure or work one switch, and of `UIDebugCapture`. The template binds the widgets to them, so a new
/// panel is a component and a few lines there. `DebugSceneStart` opens it.
class UIDebugGraphic final : public UISideMenuBase {
public:
    static constexpr char kTemplate[] = "Assets/Framework/Debug/Resources/UI/GraphicDebug/UI_DebugGraphic.prefab";

    static void Describe(Fields& fields);

    /// Holds all that is seen of the overlay.
    Ref<SceneObject> goRoot;
    /// The first such button below, unless the template names another.
    Ref<UIBtnShowUI> uiBtnShowUI;

    void SwitchState() { State(!goRoot->IsActiveItself()); }
    void State(bool shown) { goRoot->SetActive(shown); }

private:
    void WhenCreated() override;
    /// Opens the Graphic page.
    void FirstFrame() override;
};

}  // namespace Qelt::TechArtTool
