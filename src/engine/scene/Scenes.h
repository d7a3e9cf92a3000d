#pragma once

#include "base/Result.h"
#include "engine/object/CallbackList.h"
#include "engine/scene/SceneObject.h"
#include "engine/tasks/Operation.h"

/// `Single` replaces the current objects, except those that survive scene loads. `Additive` keeps all current objects.
enum class SceneMode { Single, Additive };

/// Loads scenes and finds objects in them. A scene is a template whose children become root objects. The scene "Boot"
/// is the asset "Scenes/Boot.scene"; a name with a "/" is used as the asset path.
class Scenes {
public:
    static std::string PathOf(std::string_view name);
    /// Fails without changes if the scene cannot be read.
    static Status Load(const std::string& name, SceneMode mode);
    static std::shared_ptr<Operation> LoadInBackground(const std::string& name, SceneMode mode);
    /// Called with the path of a scene before it is loaded, if no content source contains the scene. A listener may add
    /// a content source.
    static CallbackList<const std::string&>& Missing();

    static std::vector<Ref<SceneObject>> Roots();
    /// Creates a root object that survives scene loads.
    static Ref<SceneObject> CreateLasting(std::string name);

    // The following functions find only objects that are active in the hierarchy.

    /// Finds an object by its name or by a path that may start at any object. A path with a leading "/" starts at a
    /// root.
    static Ref<SceneObject> Find(std::string_view path);
    static Ref<SceneObject> FindWithTag(std::string_view tag);
    template <class T>
    static Ref<T> FindComponent() {
        return static_cast<T*>(FindComponent(TypeOf<T>()).Get());
    }
    static Ref<Component> FindComponent(const ObjectType& type);
    static std::vector<Ref<Component>> RunningComponents();

private:
    template <class Test>
    static SceneObject* FindActive(const SceneObject::Family& objects, const Test& test);
    static SceneObject* FollowActive(const SceneObject::Family& objects, std::string_view path);
};
