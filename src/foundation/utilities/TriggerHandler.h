#pragma once

#include "engine/object/Callback.h"
#include "engine/scene/SceneObject.h"

class Collider;

/// Tells which objects enter, stay in and leave the trigger of its object. It starts with a capsule and a box, both
/// switched off; choosing one of them destroys the other for good.
class TriggerHandler final : public Component {
public:
    /// A bit of `useTriggerType`.
    static constexpr int kCapsule = 1;
    /// A bit of `useTriggerType`.
    static constexpr int kBox = 2;

    static void Describe(Fields& fields);

    Callback<Ref<SceneObject>> onTriggerEnter;
    Callback<Ref<SceneObject>> onTriggerStay;
    Callback<Ref<SceneObject>> onTriggerExit;
    int useTriggerType = 0;

    // A shape that was destroyed is left alone.
    void SetBoxColliderSize(float x, float y, float z);
    void SetCapsuleColliderRadius(float radius);
    void SetCapsuleColliderHeight(float height);

    /// Adds to the wanted shapes and switches them on. Naming exactly one shape destroys the other.
    void SetUseTriggerType(int triggerType);
    /// Switches the wanted shapes on, or all off.
    void SetColliderEnable(bool enable);

private:
    void WhenCreated() override;
    template <class Shape>
    void ListenTo();

    void HearEnter(Ref<Collider> other) const;
    void HearStay(Ref<Collider> other) const;
    void HearExit(Ref<Collider> other) const;
};
