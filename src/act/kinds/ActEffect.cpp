/*
 * Shows a main effect and prepares a final effect that takes over its position and rotation at the
 * end. `Start` loads both, and places, scales and shows the main one. `Update` holds an attached
 * effect at its offset and counts the time. A missing final effect does not stop the act.
 */
#include "act/kinds/ActEffect.h"

#include "act/values/PropertiesParameter.h"
#include "core/log/D.h"
#include "engine/scene/SceneObject.h"

namespace Qelt::Act {

ActEffect::ActEffect(ActSet& actSet, const PropertiesParameter& para)
    : PlacedEffectAct(actSet, para, /*actor=*/nullptr),
      targetPosition_(para.GetProperty<Vector3>("target_pos", {})),
      scale_(para.GetProperty<Vector3>("scale", Vector3::One())),
      fadeAway_(para.GetProperty<std::string>("fade_away", "")) {}

bool ActEffect::Start() {
    if (!CanPlay()) return true;
    effect_ = Load(prefab_);
    if (!effect_) {
        D::Error("[ActEffect] Failed to load effect {0}.", prefab_);
        return true;
    }
    finalEffect_ = Load(fadeAway_);

    // Rotate an attached effect by one degree until the first `Update`. This is intended.
    if (!Place(targetPosition_, /*attachedAngles=*/{0, 0, 1})) return true;
    if (isOnGround_ && actor_ && !isAttached_) Staging::PutOnGround(*effect_);
    const bool isChild = BecomeChild();
    // For a child, the property replaces the local scale. Otherwise it is combined with the scale
    // that the effect already has, so the size set in the template still counts.
    effect_->SetLocalScale(isChild ? scale_ : Scale(effect_->LocalScale(), scale_));
    TurnAndShow();
    return false;
}

bool ActEffect::Update(const TimeDeltaInfo& info) {
    if (!effect_) return true;
    // Sets the local position and rotation again in each update, so other changes to them do not
    // last while the effect is attached.
    if (isAttached_) {
        effect_->SetLocalPosition(offset_);
        effect_->SetLocalRotation(Quaternion::Identity());
    }
    return AddTime(info);
}

// The final effect must get its position and rotation before the base class ends the act, while
// the main effect can still be read.
void ActEffect::End(bool isCancel) {
    if (effect_ && finalEffect_) {
        finalEffect_->SetPosition(effect_->Position());
        finalEffect_->SetRotation(effect_->Rotation());
    }
    PlacedEffectAct::End(isCancel);
}

}  // namespace Qelt::Act
