#pragma once

#include <vector>

#include "engine/ui/pointer/PointerEvent.h"
#include "engine/ui/pointer/UiHits.h"

/// One touch, from press to release. Converts its movements to events.
class Pointer {
public:
    /// By default, a drag begins after this distance in pixels.
    static constexpr float kDragThreshold = 10;

    /// Returns the front-most graphic at the position, else the hit of a `ColliderPicker`.
    static UiHit TargetAt(Vector2 position);

    explicit Pointer(int id) { event_.pointerId = id; }

    void Press(Vector2 position);
    /// Must be called in every frame, because objects may move under a pointer that does not move.
    void Move(Vector2 position);
    void Release();
    /// Ends the touch without a click or a drop.
    void Cancel();
    /// After this call, the touch neither clicks the object nor starts to drag it.
    void CancelPressOn(const SceneObject& object);

private:
    void Hover(Ref<SceneObject> object);
    bool HasMovedEnough() const;
    void BeginDrag();
    void ReleasePressed();
    void End();

    PointerEvent event_;
    Ref<SceneObject> pressed_;
    Ref<SceneObject> clickable_;
    /// The object under the pointer and all its ancestors, starting with the innermost.
    std::vector<Ref<SceneObject>> hovered_;
    float dragThreshold_ = kDragThreshold;
};
