#pragma once

#include "developer/overlay/menu/UISideMenuBase.h"

namespace Qelt::TechArtTool {

/// The graphics overlay of the world map: a side menu with pages. `DebugSceneStart` opens the overlay. The functions of
/// the pages are in `UIDebugCapture` and in the components of the folder "panels". To add a panel, write a component
/// and add it to the template of a page.
class UIDebugGraphic final : public UISideMenuBase {
public:
    static constexpr char kTemplate[] = "Assets/Framework/Debug/Resources/UI/GraphicDebug/UI_DebugGraphic.prefab";

    static void Describe(Fields& fields);

    /// The menu with its pages, which `State` shows and hides.
    Ref<SceneObject> goRoot;
    /// If empty, the first `UIBtnShowUI` below this object is used.
    Ref<UIBtnShowUI> uiBtnShowUI;

    void SwitchState() { State(!goRoot->IsActiveItself()); }
    void State(bool shown) { goRoot->SetActive(shown); }

private:
    void WhenCreated() override;
    /// Opens the Graphic page.
    void FirstFrame() override;
};

}  // namespace Qelt::TechArtTool
