#pragma once

#include <string>

#include "engine/object/Ref.h"

class SceneObject;

namespace UI {

/// A shade over a screen with one line of advice, and one of the screen's objects in the light. The shade catches no
/// touch.
class UITutorialTip {
public:
    /// `highlightGo`, which may be empty, is the tip's child until `Close`. A tip that is showing is closed first.
    static Ref<SceneObject> Show(Ref<SceneObject> parentCanvas, const std::string& content,
                                 Ref<SceneObject> highlightGo, int orderInLayer);
    static void Close();
};

}  // namespace UI
