#pragma once

#include "engine/object/Callback.h"
#include "engine/scene/SceneObject.h"

class Collider;

/// Operations on scene objects. The object may be null: setters then do nothing, and getters return null, a zero
/// vector, the identity rotation or the world's forward axis.
class SceneObjectWrap {
public:
    using Target = Ref<SceneObject>;

    static Vector3 GetForward(Target object);
    static void SetForward(Target object, Vector3 value);
    static void SetForward(Target object, float x, float y, float z) { SetForward(object, {x, y, z}); }

    static Vector3 GetLocalScale(Target object);
    static void SetLocalScale(Target object, Vector3 value);
    static void SetLocalScale(Target object, float x, float y, float z) { SetLocalScale(object, {x, y, z}); }

    static Vector3 GetPosition(Target object);
    static void SetPosition(Target object, Vector3 value);
    static void SetPosition(Target object, float x, float y, float z) { SetPosition(object, {x, y, z}); }

    static Vector3 GetLocalPosition(Target object);
    static void SetLocalPosition(Target object, Vector3 value);
    static void SetLocalPosition(Target object, float x, float y, float z) { SetLocalPosition(object, {x, y, z}); }

    static Vector3 GetEulerAngles(Target object);
    static void SetEulerAngles(Target object, Vector3 value);
    static void SetEulerAngles(Target object, float x, float y, float z) { SetEulerAngles(object, {x, y, z}); }

    static Vector3 GetLocalEulerAngles(Target object);
    static void SetLocalEulerAngles(Target object, Vector3 value);
    static void SetLocalEulerAngles(Target object, float x, float y, float z) {
        SetLocalEulerAngles(object, {x, y, z});
    }

    static Quaternion GetRotation(Target object);
    static void SetRotation(Target object, Quaternion value);
    /// Sets the rotation, despite its name.
    static void GetRotation(Target object, float x, float y, float z, float w) { SetRotation(object, {x, y, z, w}); }

    static Quaternion GetLocalRotation(Target object);
    static void SetLocalRotation(Target object, Quaternion value);
    static void SetLocalRotation(Target object, float x, float y, float z, float w) {
        SetLocalRotation(object, {x, y, z, w});
    }

    static Target GetParent(Target object);
    /// If `parent` is null, makes the object a root object and ignores `worldPositionStays`: the object keeps its
    /// position in the world.
    static void SetParent(Target object, Target parent, bool worldPositionStays);

    /// Returns a copy at the scene's root, with the same position and rotation in the world.
    static Target CloneGameObjectSetTransform(Target object);

    // The next three functions add a `TriggerHandler` if the object has none.

    static void SetOnTriggerEnter(Target object, Callback<Target> callback);
    static void SetOnTriggerStay(Target object, Callback<Target> callback);
    static void SetOnTriggerExit(Target object, Callback<Target> callback);

    // The next three functions do nothing if the object has no `TriggerHandler`.

    /// Enables or disables the trigger. Disabling the trigger also removes the three callbacks.
    static void SetTriggerEnable(Target object, bool enable);
    static void SetTriggerBoxColliderSize(Target object, float x, float y, float z);
    static void SetTriggerCapsuleColliderRadiusHeight(Target object, float radius, float height);

    static Vector3 GetClosestPoint(Ref<Collider> collider, Vector3 position);

    // The next two functions change the object and its active descendants.

    static void SetRenderEnable(Target object, bool enable);
    static void PauseAudio(Target object, bool is_pause);

    /// Lets the player scroll the list `scrollRectObject` by dragging `filterObject` in the scroll direction. The list
    /// must have a `ScrollRectFilter`.
    static void SetEventTriggerInScrollRectFilter(Target filterObject, Target scrollRectObject);
};
