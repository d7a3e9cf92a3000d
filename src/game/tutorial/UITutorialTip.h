#pragma once

#include <string>

#include "engine/object/Ref.h"

class SceneObject;

namespace UI {

/// Darkens a screen, shows one line of advice on it, and can highlight one of its objects. Touches pass through.
class UITutorialTip {
public:
    /// `highlightGo` may be null; otherwise it is moved below the tip until `Close`. Closes the previous tip first.
    static Ref<SceneObject> Show(Ref<SceneObject> parentCanvas, const std::string& content,
                                 Ref<SceneObject> highlightGo, int orderInLayer);
    static void Close();
};

}  // namespace UI
