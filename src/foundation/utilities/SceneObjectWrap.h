#pragma once

#include "engine/object/Callback.h"
#include "engine/scene/SceneObject.h"

class Collider;

/// Operations that are safe on a missing object: setters then do nothing, and getters give zero vectors, the identity
/// rotation and the world's forward axis.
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
    /// Without a parent the object goes to the scene's root and always keeps its place in the world.
    static void SetParent(Target object, Target parent, bool worldPositionStays);

    /// A copy at the scene's root, placed and turned in the world like the object.
    static Target CloneGameObjectSetTransform(Target object);

    /// Gives the object a `TriggerHandler` if it has none.
    static void SetOnTriggerEnter(Target object, Callback<Target> callback);
    /// Gives the object a `TriggerHandler` if it has none.
    static void SetOnTriggerStay(Target object, Callback<Target> callback);
    /// Gives the object a `TriggerHandler` if it has none.
    static void SetOnTriggerExit(Target object, Callback<Target> callback);
    /// Does nothing to an object without a `TriggerHandler`. Switching it off also drops its three callbacks.
    static void SetTriggerEnable(Target object, bool enable);
    /// Does nothing to an object without a `TriggerHandler`.
    static void SetTriggerBoxColliderSize(Target object, float x, float y, float z);
    /// Does nothing to an object without a `TriggerHandler`.
    static void SetTriggerCapsuleColliderRadiusHeight(Target object, float radius, float height);

    static Vector3 GetClosestPoint(Ref<Collider> collider, Vector3 position);

    /// For the object and its active descendants.
    static void SetRenderEnable(Target object, bool enable);
    /// For the object and its active descendants.
    static void PauseAudio(Target object, bool is_pause);

    /// Lets the drags that begin on `filterObject` reach the list on `scrollRectObject`.
    static void SetEventTriggerInScrollRectFilter(Target filterObject, Target scrollRectObject);
};
