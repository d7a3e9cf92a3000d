#pragma once

#include "engine/scene/Scenes.h"

/// A singleton base for components: `T::Instance()` creates the component at its first call, on a scene object that has
/// the name of the class and survives scene loads.
template <class T>
class SingletonComponent : public Component {
public:
    /// After the instance was destroyed, returns an empty reference until `CleanInstance` is called.
    static Ref<T> Instance() {
        if (instance_.InstanceId() == 0) {
            const Ref<SceneObject> object = Scenes::CreateLasting(TypeOf<T>().name);

            // Add the component while the object is inactive, so that `instance_` is set before `WhenCreated`.
            object->SetActive(false);
            instance_ = object->AddComponent<T>();
            object->SetActive(true);
        }
        return instance_;
    }

    /// The next call of `Instance` creates a new component. The old scene object is not destroyed.
    static void CleanInstance() { instance_ = nullptr; }

private:
    static inline Ref<T> instance_;
};
