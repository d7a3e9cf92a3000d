#pragma once

#include <string>

#include "engine/object/Ref.h"

class SceneObject;

namespace UI {

/// Darkens a screen, shows one line of advice on it, and can highlight one of its objects. Touches pass through.
class UITutorialTip {
public:
    /// Closes the previous tip first. `highlightGo` may be null. Otherwise it is a child of the tip until `Close`.
    static Ref<SceneObject> Show(Ref<SceneObject> parentCanvas, const std::string& content,
                                 Ref<SceneObject> highlightGo, int orderInLayer);
    static void Close();
};

}  // namespace UI
