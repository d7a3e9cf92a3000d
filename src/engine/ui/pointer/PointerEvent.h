#pragma once

#include "engine/graphics/Camera.h"
#include "engine/maths/Vector2.h"
#include "engine/scene/SceneObject.h"

/// The state of one finger or of the mouse when an event is sent. Positions are screen points.
struct PointerEvent {
    int pointerId = 0;
    Vector2 position;
    /// The movement since the previous frame.
    Vector2 delta;
    Vector2 pressPosition;
    /// The camera that showed the pressed object. If null, screen points are world points.
    Ref<Camera> pressCamera;
    /// The front-most graphic under the pointer, or the hit of a `ColliderPicker`.
    Ref<SceneObject> over;
    /// The value of `over` at the press.
    Ref<SceneObject> pressedOver;
    /// The object that is dragged, or will be dragged once the pointer has moved far enough.
    Ref<SceneObject> dragged;
    /// True during a drag, including the events for its beginning and its end.
    bool dragging = false;
    /// In notches. Only for wheel events.
    Vector2 wheel;
};

struct SelectionEvent {
    /// The new selection; null if nothing is selected.
    Ref<SceneObject> selected;
    bool byPointer = false;
};
