#pragma once

#include "base/Result.h"
#include "engine/object/CallbackList.h"
#include "engine/scene/SceneObject.h"
#include "engine/tasks/Operation.h"

/// Whether a scene replaces the objects that do not survive scene loads, or joins them.
enum class SceneMode { Single, Additive };

/// All objects that are in the world. A scene is a template whose children stand at the root; the scene "Boot" is the
/// asset "Scenes/Boot.scene", and a name with a "/" is a path as it stands.
class Scenes {
public:
    static std::string PathOf(std::string_view name);
    /// A scene that cannot be read changes nothing.
    static Status Load(const std::string& name, SceneMode mode);
    static std::shared_ptr<Operation> LoadInBackground(const std::string& name, SceneMode mode);
    /// Raised with its path before a scene is loaded that no source of content has: a listener may mount one.
    static CallbackList<const std::string&>& Missing();

    static std::vector<Ref<SceneObject>> Roots();
    /// A new object at the root that survives scene loads.
    static Ref<SceneObject> CreateLasting(std::string name);

    // These see only objects that are active in the hierarchy.
    /// An active object, by name or by a path that begins at any object; with a leading "/" it begins at a root.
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
