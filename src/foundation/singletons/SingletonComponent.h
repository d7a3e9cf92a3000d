#pragma once

#include "engine/scene/Scenes.h"

/// Gives the component class T that derives from it one instance, made at first use on an object of the class's name
/// that survives scene loads.
template <class T>
class SingletonComponent : public Component {
public:
    /// An instance that was destroyed is not replaced: the result is then empty until `CleanInstance`.
    static Ref<T> Instance() {
        if (instance_.InstanceId() == 0) {
            const Ref<SceneObject> object = Scenes::CreateLasting(TypeOf<T>().name);

            // Added while inactive, so that its own callbacks already find it here.
            object->SetActive(false);
            instance_ = object->AddComponent<T>();
            object->SetActive(true);
        }
        return instance_;
    }

    /// The next `Instance` makes a new one; the old scene object stays.
    static void CleanInstance() { instance_ = nullptr; }

private:
    static inline Ref<T> instance_;
};
