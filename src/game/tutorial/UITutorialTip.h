#pragma once

#include <string>

#include "engine/object/Ref.h"

class SceneObject;

namespace UI {

/// Darkens a screen and shows a short text. Can highlight an object of the screen. Touches pass through the tip.
class UITutorialTip {
public:
    /// Closes the previous tip first. `highlightGo` may be null. Otherwise it is a child of the tip until `Close`.
    static Ref<SceneObject> Show(Ref<SceneObject> parentCanvas, const std::string& content,
                                 Ref<SceneObject> highlightGo, int orderInLayer);
    static void Close();
};

}  // namespace UI
