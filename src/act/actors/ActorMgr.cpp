/*
 * Keeps the actors in a global registry under their names, next to a cache of models that is
 * created on first use. Creating an actor registers it and then loads its model; destroying one
 * removes it from the registry and then unloads it. The registry shares ownership, so a caller
 * that holds a destroyed actor keeps the object, but without node and model. Names are unique, and
 * `RenameActor` keeps the registry and the actor's own name in step.
 */
#include "act/actors/ActorMgr.h"

#include "base/Immortal.h"
#include "base/OrderedMap.h"
#include "core/log/D.h"
#include "core/resources/ResourceCache.h"
#include "engine/scene/Templates.h"

namespace Qelt::Act {
namespace {

constexpr int kMaxCachedModelsPerPath = 800;

struct Cast {
    OrderedMap<std::string, std::shared_ptr<Actor>> actors;
    std::optional<ResourceCache> cache;
};
Immortal<Cast> gActors;

auto& RegisteredActors() { return gActors->actors; }

// Null means "no cache" to `Load` and `Unload`. The pointer is valid until `DestroyModelCache`
// runs, so it should not be stored.
ResourceCache* ModelCacheIf(bool useCache) {
    if (!useCache) return nullptr;
    std::optional<ResourceCache>& cache = gActors->cache;
    return cache ? &*cache : &cache.emplace(kMaxCachedModelsPerPath);
}

void DestroyModelCache() {
    std::optional<ResourceCache>& cache = gActors->cache;
    if (cache) cache->Clear();
    cache.reset();
}

std::shared_ptr<Actor> RegisterNewActor(const std::string& name) {
    // Overwrites an entry with the same name, so callers must check with `GetActor` first.
    return RegisteredActors()[name] = std::make_shared<Actor>(name);
}

void LogUnknownActor(const std::string& name) { D::Warning("[ActorMgr] Actor '" + name + "' not found."); }

}  // namespace

void ActorMgr::Init() {
    // Drops the registry's actors without calling `Unload`, so their nodes are not destroyed here
    // as they are in `DestroyAllActors`.
    RegisteredActors().Clear();
    DestroyModelCache();
}

std::shared_ptr<Actor> ActorMgr::GetActor(const std::string& name) {
    // `Find` is used instead of `[]`, which would add an empty entry for an unknown name.
    const std::shared_ptr<Actor>* actor = RegisteredActors().Find(name);
    return actor ? *actor : nullptr;
}

std::shared_ptr<Actor> ActorMgr::CreateActor(const std::string& name, const std::string& assetPath, bool async,
                                             bool useCache) {
    // The existing actor is returned unchanged and the new path is ignored. The overload that
    // takes an object does the same, but without logging an error.
    if (std::shared_ptr<Actor> existing = GetActor(name)) {
        D::Error("[ActorMgr] Attempt to create actor with an exist name: " + name + ".");
        return existing;
    }
    std::shared_ptr<Actor> actor = RegisterNewActor(name);
    // The actor is already registered, so code that runs during loading can find it by name. The
    // local pointer keeps it alive even if that code destroys it.
    actor->Load(assetPath, async, ModelCacheIf(useCache));
    return actor;
}

std::shared_ptr<Actor> ActorMgr::CreateActor(const std::string& name, SceneObject& object) {
    if (std::shared_ptr<Actor> existing = GetActor(name)) return existing;
    std::shared_ptr<Actor> actor = RegisterNewActor(name);
    actor->LoadWithGameObject(object);
    return actor;
}

std::shared_ptr<Actor> ActorMgr::CreateActorClone(const std::string& name, const SceneObject& object) {
    // Checked before copying. Otherwise `CreateActor` would return the existing actor and leave
    // the new copy in the scene without an owner.
    if (std::shared_ptr<Actor> existing = GetActor(name)) return existing;
    return CreateActor(name, *Templates::Copy(object));
}

void ActorMgr::DestroyActor(const std::string& name, bool useCache) {
    // This copy of the pointer keeps the actor alive after `Remove`, until `Unload` has finished.
    const std::shared_ptr<Actor> actor = GetActor(name);
    if (!actor) return LogUnknownActor(name);
    RegisteredActors().Remove(name);
    actor->Unload(ModelCacheIf(useCache));
}

void ActorMgr::DestroyActor(const std::shared_ptr<Actor>& actor, bool useCache) {
    if (!actor) return D::Warning("[ActorMgr] Actor  is null.");
    // Compares pointers instead of looking up `Name()`, because `Actor::SetName` can change the
    // name without changing the registry's key.
    for (const auto& [name, registered] : RegisteredActors()) {
        // `name` belongs to the entry that is about to be removed, so it is copied first. The
        // immediate return matters too, since the loop cannot continue after the removal.
        if (registered == actor) return DestroyActor(std::string(name), useCache);
    }
    LogUnknownActor(actor->Name());
}

void ActorMgr::DestroyAllActors() {
    // The registry is emptied before the loop, so code that creates or destroys actors during
    // `Unload` does not change the map being iterated. Nothing is cached, because the cache is
    // destroyed right afterwards.
    for (const auto& [name, actor] : std::exchange(RegisteredActors(), {})) actor->Unload(nullptr);
    DestroyModelCache();
}

bool ActorMgr::RenameActor(const std::string& actorName, const std::string& newName) {
    const std::shared_ptr<Actor> actor = GetActor(actorName);
    if (!actor) {
        D::Error("[ActorMgr] RenameActor the actor " + actorName + " not exist.");
        return false;
    }
    // `Add` fails if the name is taken, and the old entry is still in place then. Renaming an
    // actor to its current name fails in the same way.
    if (!RegisteredActors().Add(newName, actor)) {
        D::Error("[ActorMgr] RenameActor the newName actor " + newName + " exist.");
        return false;
    }
    RegisteredActors().Remove(actorName);
    actor->SetName(newName);
    return true;
}

void ActorMgr::SetConstSpeed(float constSpeed) {
    // Reaches the actors that have an animator at this moment. `SetSpeedFactor` ignores the
    // others, so a model that is still loading does not pick up this speed later.
    for (const auto& [name, actor] : RegisteredActors())
        actor->SetSpeedFactor(SpeedControlType::SCT_CONSTANT, constSpeed);
}

}  // namespace Qelt::Act
