/*
 * Wraps scene object calls in null checks, so callers can pass a reference without testing it
 * first. Transform functions pass straight through to the object. Trigger functions work through
 * its `TriggerHandler`: setting a callback creates the handler, and setting a size then selects
 * the shape and enables it. The rendering and audio functions visit the matching components of the
 * object and its descendants.
 */
#include "foundation/utilities/SceneObjectWrap.h"

#include "engine/audio/SoundSource.h"
#include "engine/graphics/Renderer.h"
#include "engine/physics/Collider.h"
#include "engine/scene/Templates.h"
#include "foundation/utilities/TriggerHandler.h"
#include "ui/input/EventTriggerListener.h"
#include "ui/input/ScrollRectFilter.h"

namespace {

// Only looks the handler up. A size or enable call made before a handler exists is therefore lost,
// not remembered.
Ref<TriggerHandler> TriggerHandlerOf(Ref<SceneObject> object) {
    return object ? object->GetComponent<TriggerHandler>() : nullptr;
}

}  // namespace

// The fallback is a real direction, because a zero vector would not point anywhere.
Vector3 SceneObjectWrap::GetForward(Target object) { return object ? object->Forward() : Vector3::Forward(); }

void SceneObjectWrap::SetForward(Target object, Vector3 value) {
    if (object) object->SetForward(value);
}

// For a null object the result equals that of an object scaled to zero, so callers that must tell
// them apart need their own check.
Vector3 SceneObjectWrap::GetLocalScale(Target object) { return object ? object->LocalScale() : Vector3::Zero(); }

void SceneObjectWrap::SetLocalScale(Target object, Vector3 value) {
    if (object) object->SetLocalScale(value);
}

Vector3 SceneObjectWrap::GetPosition(Target object) { return object ? object->Position() : Vector3::Zero(); }

void SceneObjectWrap::SetPosition(Target object, Vector3 value) {
    if (object) object->SetPosition(value);
}

Vector3 SceneObjectWrap::GetLocalPosition(Target object) { return object ? object->LocalPosition() : Vector3::Zero(); }

void SceneObjectWrap::SetLocalPosition(Target object, Vector3 value) {
    if (object) object->SetLocalPosition(value);
}

Vector3 SceneObjectWrap::GetEulerAngles(Target object) { return object ? object->EulerAngles() : Vector3::Zero(); }

void SceneObjectWrap::SetEulerAngles(Target object, Vector3 value) {
    if (object) object->SetEulerAngles(value);
}

Vector3 SceneObjectWrap::GetLocalEulerAngles(Target object) {
    return object ? object->LocalEulerAngles() : Vector3::Zero();
}

void SceneObjectWrap::SetLocalEulerAngles(Target object, Vector3 value) {
    if (object) object->SetLocalEulerAngles(value);
}

Quaternion SceneObjectWrap::GetRotation(Target object) { return object ? object->Rotation() : Quaternion(); }

void SceneObjectWrap::SetRotation(Target object, Quaternion value) {
    if (object) object->SetRotation(value);
}

Quaternion SceneObjectWrap::GetLocalRotation(Target object) { return object ? object->LocalRotation() : Quaternion(); }

void SceneObjectWrap::SetLocalRotation(Target object, Quaternion value) {
    if (object) object->SetLocalRotation(value);
}

Ref<SceneObject> SceneObjectWrap::GetParent(Target object) { return object ? object->Parent() : nullptr; }

void SceneObjectWrap::SetParent(Target object, Target parent, bool worldPositionStays) {
    // With a parent, the flag decides between `Keep::World` and `Keep::Local`. Without one, the
    // choice is `Keep::World` even if the flag is false.
    if (object) object->SetParent(parent, worldPositionStays || !parent ? Keep::World : Keep::Local);
}

// Passes no parent, which puts the copy at the root. Unlike `SCommon::CloneGameObject`, it does
// not activate the copy.
Ref<SceneObject> SceneObjectWrap::CloneGameObjectSetTransform(Target object) {
    return object ? Templates::Copy(*object, object->Position(), object->Rotation()) : nullptr;
}

// Replaces the earlier callback, as the handler holds one for each event. Colliders that a new
// handler adds start disabled and its `useTriggerType` is 0, so the trigger also needs a call that
// sets its size.
void SceneObjectWrap::SetOnTriggerEnter(Target object, Callback<Target> callback) {
    if (object) object->GetOrAddComponent<TriggerHandler>()->onTriggerEnter = std::move(callback);
}

void SceneObjectWrap::SetOnTriggerStay(Target object, Callback<Target> callback) {
    if (object) object->GetOrAddComponent<TriggerHandler>()->onTriggerStay = std::move(callback);
}

void SceneObjectWrap::SetOnTriggerExit(Target object, Callback<Target> callback) {
    if (object) object->GetOrAddComponent<TriggerHandler>()->onTriggerExit = std::move(callback);
}

void SceneObjectWrap::SetTriggerEnable(Target object, bool enable) {
    const Ref<TriggerHandler> handler = TriggerHandlerOf(object);
    if (!handler) return;
    handler->SetColliderEnable(enable);
    // Callbacks must be set again after the trigger is re-enabled. The colliders are disabled
    // first, while the callbacks are still in place.
    if (!enable) handler->onTriggerEnter = handler->onTriggerStay = handler->onTriggerExit = nullptr;
}

void SceneObjectWrap::SetTriggerBoxColliderSize(Target object, float x, float y, float z) {
    const Ref<TriggerHandler> handler = TriggerHandlerOf(object);
    if (!handler) return;
    // The size comes before the type, because `SetUseTriggerType` enables the box. In the other
    // order, the box would briefly be active with its old size.
    handler->SetBoxColliderSize(x, y, z);
    handler->SetUseTriggerType(TriggerHandler::kBox);
}

void SceneObjectWrap::SetTriggerCapsuleColliderRadiusHeight(Target object, float radius, float height) {
    const Ref<TriggerHandler> handler = TriggerHandlerOf(object);
    if (!handler) return;
    // Both dimensions are set before the capsule is enabled. Selecting the capsule also destroys
    // the box collider.
    handler->SetCapsuleColliderRadius(radius);
    handler->SetCapsuleColliderHeight(height);
    handler->SetUseTriggerType(TriggerHandler::kCapsule);
}

// A null collider gives the world's origin, which can also be a valid closest point.
Vector3 SceneObjectWrap::GetClosestPoint(Ref<Collider> collider, Vector3 position) {
    return collider ? collider->ClosestPoint(position) : Vector3::Zero();
}

void SceneObjectWrap::SetRenderEnable(Target object, bool enable) {
    if (!object) return;
    // Renderers on inactive descendants are skipped and keep their setting, so they may differ
    // from the rest once they are activated.
    for (const Ref<Renderer>& renderer : object->GetComponentsBelow<Renderer>(Among::Active))
        renderer->SetEnabled(enable);
}

void SceneObjectWrap::PauseAudio(Target object, bool is_pause) {
    if (!object) return;
    // Sources on inactive descendants are neither paused nor resumed. A source that becomes
    // inactive between the two calls is therefore not resumed.
    for (const Ref<SoundSource>& source : object->GetComponentsBelow<SoundSource>(Among::Active)) {
        if (is_pause)
            source->Pause();
        else
            source->Resume();
    }
}

void SceneObjectWrap::SetEventTriggerInScrollRectFilter(Target filterObject, Target scrollRectObject) {
    if (!filterObject || !scrollRectObject) return;
    // Overwrites the listener's earlier filter, so one `filterObject` serves one list at a time.
    Qelt::EventTriggerListener::Get(filterObject)->SRFilter = scrollRectObject->GetComponent<Qelt::ScrollRectFilter>();
}
