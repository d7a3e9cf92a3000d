#pragma once

#include "developer/overlay/menu/UISideMenuBase.h"

namespace Qelt::TechArtTool {

/// The graphics overlay of the world map: a side menu with pages. The pages consist of `UIDebugCapture` and of the
/// components in the folder "panels", each of which shows one value or changes one setting. The template connects them
/// to the widgets. To add a panel, write a component and add it to the template. `DebugSceneStart` opens the overlay.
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
