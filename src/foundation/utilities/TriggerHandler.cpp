/*
 * Connects collider events to three replaceable callbacks. `AddShapes` prepares both colliders
 * once and binds their events; the public setters call it first, so they also work before
 * `WhenCreated` has run. `SetUseTriggerType` then records the shape, enables it and removes the
 * other.
 */
#include "foundation/utilities/TriggerHandler.h"

#include "engine/physics/BoxCollider.h"
#include "engine/physics/CapsuleCollider.h"

REGISTER_TYPE(TriggerHandler);

void TriggerHandler::Describe(Fields& fields) { fields.Field("useTriggerType", &TriggerHandler::useTriggerType); }

void TriggerHandler::SetBoxColliderSize(float x, float y, float z) {
    AddShapes();
    if (const auto box = Owner().GetComponent<BoxCollider>()) box->size = {x, y, z};
}

void TriggerHandler::SetCapsuleColliderRadius(float radius) {
    AddShapes();
    if (const auto capsule = Owner().GetComponent<CapsuleCollider>()) capsule->radius = radius;
}

void TriggerHandler::SetCapsuleColliderHeight(float height) {
    AddShapes();
    if (const auto capsule = Owner().GetComponent<CapsuleCollider>()) capsule->height = height;
}

void TriggerHandler::SetUseTriggerType(int triggerType) {
    // Adds bits and never clears any. Passing `kCapsule | kBox` (3) matches neither test below, so
    // both colliders stay.
    useTriggerType |= triggerType;
    SetColliderEnable(true);
    if (triggerType == kBox) Destroy(Owner().GetComponent<CapsuleCollider>());
    if (triggerType == kCapsule) Destroy(Owner().GetComponent<BoxCollider>());
}

void TriggerHandler::SetColliderEnable(bool enable) {
    AddShapes();
    const auto set = [&](Ref<Collider> shape, int bit) {
        // Enabling respects the selected bits, disabling does not. With `useTriggerType` 2, `true`
        // enables the box alone, while `false` turns off both shapes.
        if (shape && (!enable || (useTriggerType & bit) != 0)) shape->SetEnabled(enable);
    };
    set(Owner().GetComponent<CapsuleCollider>(), kCapsule);
    set(Owner().GetComponent<BoxCollider>(), kBox);
}

template <class Shape>
void TriggerHandler::AddShape() {
    Ref<Shape> shape = Owner().GetComponent<Shape>();
    // A collider that the object already has keeps its enabled state and its `isTrigger` value;
    // only the events are bound.
    if (!shape) {
        shape = Owner().AddComponent<Shape>();
        shape->SetEnabled(false);
        shape->isTrigger = true;
    }
    shape->entered.Add(Bind(this, &TriggerHandler::OnEnter));
    shape->stayed.Add(Bind(this, &TriggerHandler::OnStay));
    shape->left.Add(Bind(this, &TriggerHandler::OnExit));
}

void TriggerHandler::AddShapes() {
    // Sets the flag and tests its old value in one step. A second run would bind the events twice
    // and call each callback twice.
    if (std::exchange(hasAddedShapes_, true)) return;
    AddShape<CapsuleCollider>();
    AddShape<BoxCollider>();
}

// Passes on the scene object that owns the other collider, not the collider itself.
void TriggerHandler::OnEnter(Ref<Collider> other) const { onTriggerEnter(other->Owner()); }
void TriggerHandler::OnStay(Ref<Collider> other) const { onTriggerStay(other->Owner()); }
void TriggerHandler::OnExit(Ref<Collider> other) const { onTriggerExit(other->Owner()); }
