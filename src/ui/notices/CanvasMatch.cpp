/*
 * Sets one flag on the root's `CanvasScaler`, and leaves a root without one unchanged.
 */
#include "ui/notices/CanvasMatch.h"

#include "engine/scene/SceneObject.h"
#include "engine/ui/canvas/CanvasScaler.h"

namespace UI {

void MatchCanvasToScreen(SceneObject& panelRoot) {
    if (const auto scaler = panelRoot.GetComponent<CanvasScaler>()) scaler->expand = true;
}

}  // namespace UI
