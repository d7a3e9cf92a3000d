#pragma once

#include "engine/object/Callback.h"
#include "engine/scene/SceneObject.h"

class Collider;

/// Calls the callbacks when another object enters, stays in or leaves the trigger of this component's scene object. The
/// trigger is a capsule or a box, selected by `SetUseTriggerType`. When the component is created or set up, it adds a
/// disabled capsule collider and a disabled box collider, unless the object already has them.
class TriggerHandler final : public Component {
public:
    // The bits of `useTriggerType`.
    static constexpr int kCapsule = 1;
    static constexpr int kBox = 2;

    static void Describe(Fields& fields);

    Callback<Ref<SceneObject>> onTriggerEnter;
    Callback<Ref<SceneObject>> onTriggerStay;
    Callback<Ref<SceneObject>> onTriggerExit;
    int useTriggerType = 0;

    // The next three functions do nothing if the shape was destroyed.

    void SetBoxColliderSize(float x, float y, float z);
    void SetCapsuleColliderRadius(float radius);
    void SetCapsuleColliderHeight(float height);

    /// Enables the shapes in `triggerType`. If `triggerType` is a single shape, destroys the collider of the other
    /// shape.
    void SetUseTriggerType(int triggerType);
    /// Enables the shapes in `useTriggerType`, or disables both.
    void SetColliderEnable(bool enable);

private:
    void WhenCreated() override { AddShapes(); }
    /// Does nothing after the first call, so that a destroyed shape is not added again.
    void AddShapes();
    template <class Shape>
    void AddShape();

    void OnEnter(Ref<Collider> other) const;
    void OnStay(Ref<Collider> other) const;
    void OnExit(Ref<Collider> other) const;

    bool hasAddedShapes_ = false;
};
