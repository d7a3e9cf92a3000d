#pragma once

#include "engine/maths/Vector3.h"
#include "engine/object/Ref.h"

class SceneObject;

namespace UI {

/// The tutorial's pointing hand: one for the screens and one for the battlefield, each made at its first use. It
/// catches no touch.
class UITutorialHand {
public:
    /// Taps on the target, as its sibling.
    static Ref<SceneObject> CreateOnUI(Ref<SceneObject> target, int sortingOrder);
    static Ref<SceneObject> CreateOnUI(Ref<SceneObject> parent, Vector3 localPosition);
    static Ref<SceneObject> CreateOn3D(Ref<SceneObject> parent, Vector3 localPosition);
    /// Shows a drag between two local positions, again and again.
    static Ref<SceneObject> CreateOnLineMove(Ref<SceneObject> parent, Vector3 from, Vector3 to, int sortingOrder);
    static void Hide();
};

}  // namespace UI
