#pragma once

#include "engine/maths/Vector3.h"
#include "engine/object/Ref.h"

class SceneObject;

namespace UI {

/// The tutorial's pointing hand, on a screen or on the battlefield. At most one hand is visible. Touches pass through
/// the hand.
class UITutorialHand {
public:
    /// Shows the hand tapping on `target`. The hand becomes a sibling of `target`.
    static Ref<SceneObject> CreateOnUI(Ref<SceneObject> target, int sortingOrder);
    static Ref<SceneObject> CreateOnUI(Ref<SceneObject> parent, Vector3 localPosition);
    static Ref<SceneObject> CreateOn3D(Ref<SceneObject> parent, Vector3 localPosition);
    /// Shows the hand repeating a drag between two local positions of `parent`.
    static Ref<SceneObject> CreateOnLineMove(Ref<SceneObject> parent, Vector3 from, Vector3 to, int sortingOrder);
    static void Hide();
};

}  // namespace UI
