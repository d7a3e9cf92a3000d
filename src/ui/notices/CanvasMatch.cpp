#include "ui/notices/CanvasMatch.h"

#include "engine/platform/Screen.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/canvas/CanvasScaler.h"

namespace UI {

void MatchCanvasToScreen(SceneObject& panelRoot) {
    const Vector2 screen = Screen::Size();
    if (const auto scaler = panelRoot.GetComponent<CanvasScaler>())
        scaler->match = screen.x * 16 >= screen.y * 9 ? 1 : 0;
}

}  // namespace UI
