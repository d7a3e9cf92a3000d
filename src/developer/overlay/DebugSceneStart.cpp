/*
 * Sets the frame cap in the first frame and connects the popup event to `LoadUI`, which loads the
 * overlay on demand and then toggles it.
 */
#include "developer/overlay/DebugSceneStart.h"

#include "core/quality/GameQuality.h"
#include "core/resources/ResourceMgr.h"
#include "developer/overlay/UIDebugGraphic.h"
#include "engine/loop/Application.h"
#include "map/hosts/MapMgr.h"

namespace Qelt::TechArtTool {

REGISTER_TYPE(DebugSceneStart);

void DebugSceneStart::FirstFrame() {
    Application::SetFrameCap(GameQuality::LockMaxFPS);
    Map::MapMgr::PopupDebugUIEvent().Add(&DebugSceneStart::LoadUI);
}

void DebugSceneStart::LoadUI() {
    // A reference to a destroyed overlay also counts as empty, so the overlay is then loaded
    // again.
    if (!uiDebug) {
        const Ref<SceneObject> overlay = ResourceMgr::LoadGameObject(UIDebugGraphic::kTemplate);
        if (!overlay) return;
        uiDebug = overlay->GetComponent<UIDebugGraphic>();
    }
    uiDebug->SwitchState();
}

}  // namespace Qelt::TechArtTool
