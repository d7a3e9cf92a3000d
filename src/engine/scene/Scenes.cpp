/*
 * Swaps scenes by copying a cached template into the live hierarchy, and searches that hierarchy.
 * Both ways of loading end in Load: the background variant reads the scene into the cache first
 * and then calls it. The Find functions walk the tree from SceneObject::SceneRoots(), depth first
 * and in sibling order, so the first match wins.
 */
#include "engine/scene/Scenes.h"

#include "base/Format.h"
#include "base/Immortal.h"
#include "base/Strings.h"
#include "engine/content/Content.h"
#include "engine/loop/Time.h"
#include "engine/scene/Templates.h"

namespace {

Immortal<CallbackList<const std::string&>> gMissingScenes;

/// Returns the scene's path. If no content source contains the scene, first calls the listeners of `Missing`, which may
/// add a content source.
std::string Provide(const std::string& name) {
    const std::string path = Scenes::PathOf(name);
    if (!Content::Exists(path)) Scenes::Missing().Invoke(path);
    return path;
}

/// Reads and parses the scene on a worker thread, then loads it from the cache. If the last reference to the operation
/// is destroyed earlier, the scene is not loaded.
class SceneLoad final : public Operation {
public:
    SceneLoad(std::string name, SceneMode mode) : name_(std::move(name)), mode_(mode) {}

    // Separate from the constructor because weak_from_this() is empty until a shared_ptr owns the
    // object, so call this only after make_shared.
    void Start() {
        reading_ = Content::LoadInBackground(Provide(name_));
        reading_->WhenDone([self = weak_from_this()] {
            if (const std::shared_ptr<Operation> held = self.lock()) held->Finish();
        });
    }

    void Finish() override {
        if (!reading_) return;
        // Clearing reading_ first ends a nested call at once: if finishing the read runs the
        // WhenDone callback, that enters Finish again and returns at the null check.
        std::exchange(reading_, nullptr)->Finish();
        MarkDone(Scenes::Load(name_, mode_).Error());
    }

private:
    std::string name_;
    SceneMode mode_;
    std::shared_ptr<AssetLoad> reading_;
};

}  // namespace

std::string Scenes::PathOf(std::string_view name) {
    return Strings::Contains(name, "/") ? std::string(name) : Format("Scenes/{0}.scene", name);
}

Status Scenes::Load(const std::string& name, SceneMode mode) {
    const auto scene = Content::Load<SceneObject>(Provide(name));
    if (!scene) return Failure{Format("there is no scene \"{0}\"", name)};
    if (mode == SceneMode::Single) {
        // Roots() is a snapshot, because DestroyNow changes the list of roots. Destroying one root
        // may also destroy another, hence the null test.
        for (const Ref<SceneObject>& root : Roots()) {
            if (root && !root->SurvivesSceneLoads()) DestroyNow(root);
        }
        Time::NoteSceneLoad();
    }
    Templates::CopyAsScene(*scene);
    return {};
}

std::shared_ptr<Operation> Scenes::LoadInBackground(const std::string& name, SceneMode mode) {
    const auto load = std::make_shared<SceneLoad>(name, mode);
    load->Start();
    return load;
}

CallbackList<const std::string&>& Scenes::Missing() { return *gMissingScenes; }

std::vector<Ref<SceneObject>> Scenes::Roots() {
    std::vector<Ref<SceneObject>> roots;
    for (const auto& root : SceneObject::SceneRoots()) roots.emplace_back(*root);
    return roots;
}

Ref<SceneObject> Scenes::CreateLasting(std::string name) {
    const Ref<SceneObject> object = SceneObject::Create(std::move(name));
    object->SurviveSceneLoads();
    return object;
}

template <class Test>
SceneObject* Scenes::FindActive(const SceneObject::Family& objects, const Test& test) {
    // An inactive object is skipped with its whole subtree. An object is tested before its
    // children, so a parent wins over a descendant.
    for (const auto& object : objects) {
        if (!object->ActiveInHierarchy()) continue;
        if (test(*object)) return object.get();
        if (SceneObject* below = FindActive(object->children_, test)) return below;
    }
    return nullptr;
}

SceneObject* Scenes::FollowActive(const SceneObject::Family& objects, std::string_view path) {
    const size_t slash = path.find('/');
    for (const auto& object : objects) {
        // For "Door/Hinge", slash is 4, so this compares with "Door" and the recursion gets
        // "Hinge". Without a slash, substr(0, npos) is the whole name.
        if (!object->ActiveInHierarchy() || object->Name() != path.substr(0, slash)) continue;
        if (slash == path.npos) return object.get();
        // If this object lacks the rest of the path, the loop goes on, so a later sibling with the
        // same name can still match.
        if (SceneObject* found = FollowActive(object->children_, path.substr(slash + 1))) return found;
    }
    return nullptr;
}

Ref<SceneObject> Scenes::Find(std::string_view path) {
    if (path.starts_with('/')) return FollowActive(SceneObject::SceneRoots(), path.substr(1));
    SceneObject* found = FollowActive(SceneObject::SceneRoots(), path);
    if (!found) {
        // FindActive only serves as a walk here: the test stores its result in found, and
        // returning true ends the walk. The object it returns is the start of the path, not its
        // end, so it is ignored.
        FindActive(SceneObject::SceneRoots(), [&](const SceneObject& start) {
            found = FollowActive(start.children_, path);
            return found != nullptr;
        });
    }
    return found;
}

Ref<SceneObject> Scenes::FindWithTag(std::string_view tag) {
    return FindActive(SceneObject::SceneRoots(), [tag](const SceneObject& object) { return object.Tag() == tag; });
}

Ref<Component> Scenes::FindComponent(const ObjectType& type) {
    const SceneObject* owner =
        FindActive(SceneObject::SceneRoots(), [&](const SceneObject& object) { return object.FirstOwn(type.matches); });
    return owner ? owner->GetComponent(type) : nullptr;
}

std::vector<Ref<Component>> Scenes::RunningComponents() {
    std::vector<Ref<Component>> running;
    for (const auto& root : SceneObject::SceneRoots()) {
        for (const Ref<Component>& component : root->GetComponentsBelow<Component>(Among::Active)) {
            if (component->IsRunning()) running.push_back(component);
        }
    }
    return running;
}
