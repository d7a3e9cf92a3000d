#pragma once

#include <vector>

#include "engine/ui/pointer/PointerEvent.h"
#include "engine/ui/pointer/UiHits.h"

/// One touch from its press to its end: turns its movements into events.
class Pointer {
public:
    /// Pixels that a pointer must move before a drag begins.
    static constexpr float kDragThreshold = 10;

    /// The front-most graphic there or, without one, what a `ColliderPicker` finds.
    static UiHit TargetAt(Vector2 position);

    explicit Pointer(int id) { event_.pointerId = id; }

    void Press(Vector2 position);
    /// Every frame, also at rest: things may move under the pointer.
    void Move(Vector2 position);
    void Release();
    /// Ends the touch without click or drop.
    void Cancel();
    /// The touch will not click the object, nor begin to drag it.
    void ForgetPressOn(const SceneObject& object);

private:
    void Hover(Ref<SceneObject> object);
    bool HasMovedEnough() const;
    void BeginDrag();
    void LetGoOfPressed();
    void End();

    PointerEvent event_;
    Ref<SceneObject> pressed_;
    Ref<SceneObject> clickable_;
    /// The graphic under the pointer and all above it, from the inside out.
    std::vector<Ref<SceneObject>> hovered_;
    float dragThreshold_ = kDragThreshold;
};
