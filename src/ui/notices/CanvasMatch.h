#pragma once

class SceneObject;

namespace UI {

/// Lets the canvas scaler of a panel's root keep its height on a screen of 9:16 or wider, and else its width; also
/// when the screen changes afterwards.
void MatchCanvasToScreen(SceneObject& panelRoot);

}  // namespace UI
