/*
 * Prepares an area effect and its end effect in `Start`, then moves and times the area effect in
 * `Update`. The base class `PlacedEffectAct` does the shared work, such as placing the effect and
 * counting its time. Later steps of `Start` can overwrite the position from earlier ones, so their
 * order decides where the effect appears.
 */
#include "act/kinds/ActAreaEffect.h"

#include "act/actors/Actor.h"
#include "act/running/ActSet.h"
#include "core/log/D.h"
#include "engine/scene/SceneObject.h"

namespace Qelt::Act {

ActAreaEffect::ActAreaEffect(ActSet& actSet, const PropertiesParameter& para)
    : PlacedEffectAct(actSet, para, para.GetProperty<std::shared_ptr<Actor>>("actor", nullptr)),
      takesBoneRotation_(para.GetProperty<bool>("is_attach_degree", false)),
      followsBone_(para.GetProperty<bool>("is_only_attach_pos", false)),
      isAtCentre_(para.GetProperty<bool>("is_abs_pos", false)),
      centre_(para.GetProperty<Vector3>("center_pos", {})),
      endEffect_(para.GetProperty<std::string>("end_effect", "")) {}

bool ActAreaEffect::Start() {
    if (!CanPlay()) return true;
    effect_ = Load(prefab_);
    if (!effect_) {
        D::Error("加载光效资源 {0} 失败.", prefab_);
        return true;
    }
    // Every area effect should have an end effect, so an empty name is an error too.
    finalEffect_ = Load(endEffect_);
    // The act goes on without an end effect, so the code below must check `finalEffect_`.
    if (!finalEffect_) D::Error("加载结束光效资源 {0} 失败", endEffect_);

    if (!Place(Vector3::Zero(), /*attachedAngles=*/{})) return true;
    if (takesBoneRotation_ && bone_ && !isAttached_) effect_->SetRotation(bone_->Rotation());
    if (followsBone_ && !bone_)
        D::Warning("'{0}' in '{1}' has is_only_attach_pos but no bone.", prefab_, BindActionSet.ActSetDataName());
    BecomeChild();
    // Comes after `Place` and `BecomeChild` so that the fixed centre replaces their position. The
    // end effect copies the position after this step and therefore appears at the centre too.
    if (isAtCentre_) effect_->SetPosition(centre_);

    effect_->SetLocalScale(Vector3::One());
    if (finalEffect_) {
        finalEffect_->SetLocalScale(Vector3::One());
        finalEffect_->SetPosition(effect_->Position());
    }
    TurnAndShow();
    return false;
}

bool ActAreaEffect::Update(const TimeDeltaInfo& info) {
    if (!effect_) return true;
    // Takes the position of the bone but not its rotation. If `isAtCentre_` is also set, the first
    // update moves the effect from the centre to the bone.
    if (followsBone_ && bone_) {
        effect_->SetPosition(bone_->Position());
        effect_->SetRotation(Quaternion::Identity());
    }
    // Must come after the move to the bone, which would otherwise undo the ground position.
    if (isOnGround_) Staging::PutOnGround(*effect_);
    return AddTime(info);
}

}  // namespace Qelt::Act
