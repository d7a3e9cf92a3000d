/*
 * Gives panels short forms for finding children and loading images, and projects world positions
 * onto a canvas.
 */
#include "ui/tools/UIHelper.h"

#include "core/resources/ResourceMgr.h"
#include "engine/ui/UiRect.h"
#include "engine/ui/canvas/Canvas.h"
#include "ui/root/UIMgr.h"

namespace Public {

Ref<SceneObject> UIHelper::GetChild(Ref<SceneObject> object, std::string_view path, bool fuzzy) {
    return Qelt::UIMgr::GetChildByPath(object, path, fuzzy);
}

void UIHelper::SetImage(Ref<Image> image, const std::string& assetPath, bool asyncMode) {
    Qelt::ResourceMgr::LoadImage(image, assetPath, asyncMode);
}

Vector2 UIHelper::WorldToUIPoint(Canvas& canvas, Vector3 worldPosition, const Camera& camera) {
    // Two cameras take part: `camera` projects the world position to the screen, and the canvas's
    // own camera converts that point to the canvas.
    const Vector2 onScreen = camera.WorldToScreen(worldPosition).XY();
    return canvas.Owner().GetComponent<UiRect>()->ScreenToLocal(onScreen, canvas.GetCamera()).value_or(Vector2::Zero());
}

}  // namespace Public
