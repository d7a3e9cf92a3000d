/*
 * Loads effects under numeric ids, so that callers can find or destroy them later by number. The
 * ids, the objects and the root are shared by the whole program. `Init` must run before
 * `EffectRoot` returns an object.
 */
#include "act/kinds/EffectMgr.h"

#include <map>

#include "act/data/LoadIfShipped.h"
#include "base/Immortal.h"
#include "base/Strings.h"
#include "core/log/D.h"
#include "core/resources/ResourceMgr.h"
#include "engine/scene/Scenes.h"

namespace {

struct NumberedEffects {
    Ref<SceneObject> root;
    int nextId = 0;
    std::map<int, Ref<SceneObject>> byId;
};

Immortal<NumberedEffects> gNumberedEffects;

}  // namespace

// Forgets the effects registered so far but does not reset `nextId`, so an old id cannot refer to
// a new effect.
void EffectMgr::Init(const std::string&) {
    gNumberedEffects->byId.clear();
    gNumberedEffects->root = Scenes::CreateLasting("EffectRoot");
}

Ref<SceneObject> EffectMgr::EffectRoot() { return gNumberedEffects->root; }

EffectMgr::Effect EffectMgr::LoadEffect(const std::string& assetPath) {
    const Ref<SceneObject> object = Qelt::Act::LoadIfShipped<SceneObject>(assetPath);
    if (!object) {
        Qelt::D::Error("[EffectMgr] Failed to load effect resource '{0}'", assetPath);
        return {};
    }
    const int id = gNumberedEffects->nextId++;
    // The id makes the name unique: "Fx/Hit" with id 7 becomes "fx.hit_7".
    object->SetName(Format("{0}_{1}", Strings::ToLower(Strings::ReplaceAll(assetPath, "/", ".")), id));
    gNumberedEffects->byId[id] = object;
    return {id, object};
}

// Uses `find` so that asking for an unknown id does not add an empty entry.
Ref<SceneObject> EffectMgr::GetEffect(int id) {
    const auto effect = gNumberedEffects->byId.find(id);
    return effect == gNumberedEffects->byId.end() ? nullptr : effect->second;
}

void EffectMgr::DestroyEffect(int id) {
    // Looks up the object before the entry is erased, since the id finds nothing afterwards.
    Qelt::ResourceMgr::Unload(GetEffect(id));
    gNumberedEffects->byId.erase(id);
}
