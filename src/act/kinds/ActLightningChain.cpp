/*
 * Connects two actors with lightning for `liveTime_` seconds. `Start` passes the anchors, offsets
 * and shape values to the `LightningChain` of the loaded effect, `Update` refreshes the positions,
 * and `End` unloads the effect. `chain_` is set after all checks have passed, so a null `chain_`
 * makes `Update` finish at once.
 */
#include "act/kinds/ActLightningChain.h"

#include "act/actors/Actor.h"
#include "act/values/PropertiesParameter.h"
#include "core/resources/ResourceMgr.h"
#include "engine/scene/SceneObject.h"

namespace Qelt::Act {

ActLightningChain::ActLightningChain(ActSet& actSet, const PropertiesParameter& para)
    : Act(actSet, para),
      assetPath_(para.GetProperty<std::string>("asset_path", "")),
      detail_(para.GetProperty<int>("detail", 1)),
      displacement_(para.GetProperty<int>("displacement", 15)),
      liveTime_(para.GetProperty<float>("live_time", 1)),
      start_{Staging::ActorNamedBy(para, "start_actor"), para.GetProperty<std::string>("start_bone", ""),
             para.GetProperty<Vector3>("start_offset", {})},
      target_{Staging::ActorNamedBy(para, "target_actor"), para.GetProperty<std::string>("target_bone", ""),
              para.GetProperty<Vector3>("target_offset", {})} {}

bool ActLightningChain::Start() {
    effect_ = Staging::LoadHidden(assetPath_);
    const auto chain = effect_ ? effect_->GetComponent<Utils::LightningChain>() : nullptr;
    if (!chain || !Staging::HasModel(start_.actor) || !Staging::HasModel(target_.actor)) return true;

    chain->start = start_.Anchor();
    chain->target = target_.Anchor();
    chain->startOffset = start_.offset;
    chain->targetOffset = target_.offset;
    chain->detail = static_cast<float>(detail_);
    chain->displacement = static_cast<float>(displacement_);
    chain_ = chain;
    // Needs `chain_`, and runs before the effect becomes active so that the chain already has both
    // positions when it appears.
    StoreEndPositions();
    effect_->SetActive(true);
    return false;
}

// Dereferences `actor`, so check `Staging::HasModel` first, as `Start` does.
Ref<SceneObject> ActLightningChain::ChainEnd::Anchor() const {
    const Ref<SceneObject> bone = Staging::FindBone(*actor, boneName);
    return bone ? bone : actor->ActorTransform();
}

bool ActLightningChain::Update(const TimeDeltaInfo& info) {
    if (!chain_) return true;
    StoreEndPositions();
    // With a `live_time` of 1 and steps of 0.25 s, the act ends in the fourth update. With 0 it
    // ends in the first.
    elapsed_ += info.DeltaTime();
    return elapsed_ >= liveTime_;
}

// Skips an anchor that is null, which keeps its previous position. The positions do not include
// the offsets, which the chain receives separately.
void ActLightningChain::StoreEndPositions() {
    if (chain_->start) chain_->startPosition = chain_->start->Position();
    if (chain_->target) chain_->targetPosition = chain_->target->Position();
}

void ActLightningChain::End(bool isCancel) {
    Act::End(isCancel);
    // Clears `effect_` while passing it on, so the act keeps no reference to the unloaded object.
    ResourceMgr::Unload(std::exchange(effect_, nullptr));
}

}  // namespace Qelt::Act
