/*
 * Manages the life of a unit's components: `Adopt` stores and starts them, and `Dispose` shuts
 * them down before the scene object goes.
 */
#include "battle/units/SpriteComp.h"

#include "battle/units/TActor.h"
#include "core/resources/ResourceMgr.h"
#include "engine/scene/SceneObject.h"

SpriteCompController::SpriteCompController() : go_(SceneObject::Create("Wait_Sprite")) { go_->SetActive(false); }

SpriteCompController::~SpriteCompController() = default;

SpriteComp& SpriteCompController::Adopt(std::unique_ptr<SpriteComp> component) {
    // The component is stored before `OnAdd` runs, so `OnAdd` can already find it through
    // `GetSpriteComp`.
    SpriteComp& adopted = *components_.emplace_back(std::move(component));
    adopted.OnAdd();
    return adopted;
}

void SpriteCompController::Dispose() {
    if (!IsAlive()) return;
    for (const auto& component : components_) {
        component->OnRemove();
        component->Dispose();
    }
    id = type = 0;
    // `go_` is null before the unloading starts, so from here on `gameObject` returns null.
    Qelt::ResourceMgr::Unload(std::exchange(go_, nullptr));
    Expire();
}

const SpriteCompController& SpriteComp::Controller() const { return actor; }
