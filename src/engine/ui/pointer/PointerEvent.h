#pragma once

#include "engine/graphics/Camera.h"
#include "engine/maths/Vector2.h"
#include "engine/scene/SceneObject.h"

/// One finger or the mouse, as it stands when an event is sent. Positions are screen points.
struct PointerEvent {
    int pointerId = 0;
    Vector2 position;
    /// Since the frame before.
    Vector2 delta;
    Vector2 pressPosition;
    /// The camera that showed what was pressed. Empty where there is none: screen points are then world points.
    Ref<Camera> pressCamera;
    /// The front-most graphic under the pointer, or what a `ColliderPicker` finds there.
    Ref<SceneObject> over;
    /// What `over` was at the press.
    Ref<SceneObject> pressedOver;
    /// The object whose drag this is, or will be once the pointer has moved far enough.
    Ref<SceneObject> dragged;
    /// From the drag's beginning to its end, both included.
    bool dragging = false;
    /// In notches, for a wheel event.
    Vector2 wheel;
};

struct SelectionEvent {
    /// Where the selection goes; empty when nothing is selected any more.
    Ref<SceneObject> selected;
    bool byPointer = false;
};
