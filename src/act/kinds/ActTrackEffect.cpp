/*
 * Moves an object from a start point to a target point along a named track. The object is either a
 * loaded effect, which the act owns, or an object of the scene, which it borrows; an empty
 * `sceneObjectName_` selects the first case in both `Start` and `End`. `Start` fixes both points
 * and the track, `Update` turns elapsed time into a position, and `End` releases what the act
 * owns.
 */
#include "act/kinds/ActTrackEffect.h"

#include "act/values/PropertiesParameter.h"
#include "core/log/D.h"
#include "core/resources/ResourceMgr.h"
#include "engine/animation/StateAnimator.h"
#include "engine/maths/Random.h"
#include "engine/scene/Scenes.h"
#include "ui/actions/TrackMgr.h"

namespace Qelt::Act {
namespace {

// `track_id` takes priority over the list `track_ids`. The list defaults to "StraightLine" if the
// property is missing, but a list that is present and empty gives an empty name. The index must
// stay below the size, so this relies on `Random::Range` leaving out its upper bound. The
// constructor calls this once, so the choice is fixed for the act.
std::string ChooseTrackName(const PropertiesParameter& para) {
    const std::string name = para.GetProperty<std::string>("track_id", "");
    if (!name.empty()) return name;
    const auto names = para.GetProperty<std::vector<std::string>>("track_ids", {"StraightLine"});
    return names.empty() ? "" : names[Random::Range(0, static_cast<int>(names.size()))];
}

}  // namespace

ActTrackEffect::ActTrackEffect(ActSet& actSet, const PropertiesParameter& para)
    : Act(actSet, para),
      prefab_(para.GetProperty<std::string>("prefab", "")),
      sceneObjectName_(para.GetProperty<std::string>("ref_prefab", "")),
      time_(para.GetProperty<float>("time", 1)),
      scale_(para.GetProperty<Vector3>("scale", Vector3::One())),
      direction_(para.GetProperty<TrackDirectionType>("direction_type", TrackDirectionType::Tangent)),
      start_{Staging::ActorNamedBy(para, "start_actor_id"), para.GetProperty<std::string>("start_bone", ""),
             para.GetProperty<Vector3>("start_pos", {}), para.GetProperty<Vector3>("start_offset_pos", {})},
      target_{Staging::ActorNamedBy(para, "target_actor"), para.GetProperty<std::string>("target_bone", ""),
              para.GetProperty<Vector3>("target_pos", {}), para.GetProperty<Vector3>("target_offset_pos", {})},
      hasEndAnimation_(para.GetProperty<bool>("has_end_ani", false)),
      isOnGround_(para.GetProperty<bool>("is_on_ground", false)),
      trackName_(ChooseTrackName(para)),
      isTrackRandom_(para.GetProperty<bool>("track_random_offset", false)) {}

// `position` is ignored if there is an actor. The empty result lets the callers tell a missing
// model from a point at zero.
std::optional<Vector3> ActTrackEffect::FlightEnd::Locate() const {
    if (!actor) return position + offset;
    if (!Staging::HasModel(actor)) return std::nullopt;
    return Staging::PointOn(*actor, Staging::FindBone(*actor, boneName), offset);
}

bool ActTrackEffect::Start() {
    // Loads or finds the object before it checks the duration, so `effect_` can be set even if
    // `Start` then finishes the act.
    if (!(sceneObjectName_.empty() ? LoadEffect() : FindSceneObject()) || time_ < Staging::kMinDuration) return true;
    const Ref<TrackInfo> track = TrackMgr::GetTrack(trackName_);
    if (!track) {
        D::Error("[ActTrackEffect] Track '{0}' not found", trackName_);
        return true;
    }
    const std::optional<Vector3> target = target_.Locate();
    if (!target) return true;

    to_ = *target;
    track_ = isTrackRandom_ ? track->GetRandomTrack() : track;
    // With `TrackDirectionType::Fixed` this rotation stays for the whole flight. The rotation and
    // the scale are also applied to a borrowed scene object.
    effect_->LookAt(to_);
    effect_->SetLocalScale(scale_);
    // A scene object was not hidden by this act, so it does not need to be shown.
    if (sceneObjectName_.empty()) Staging::Show(*effect_);
    return false;
}

bool ActTrackEffect::LoadEffect() {
    effect_ = Staging::LoadHidden(prefab_);
    if (!effect_) {
        D::Error("[ActTrackEffect] Failed to effect {0}.", prefab_);
        return false;
    }
    const std::optional<Vector3> start = start_.Locate();
    // `from_` keeps the exact start point. `MoveTo` may then put the effect on the ground, but
    // that does not change the start of the track.
    if (start) MoveTo(from_ = *start);
    return start.has_value();
}

bool ActTrackEffect::FindSceneObject() {
    effect_ = Scenes::Find(sceneObjectName_);
    if (!effect_) {
        D::Error("找不到引用光效 {0} ", sceneObjectName_);
        return false;
    }
    // The flight begins where the object already is, so the start properties have no effect here.
    from_ = effect_->Position();
    return true;
}

bool ActTrackEffect::Update(const TimeDeltaInfo& info) {
    if (!effect_ || !track_) return true;
    elapsed_ += info.DeltaTime();
    // Ends exactly on the target instead of past the end of the track. With a time of 2 and steps
    // of 0.5 s, the track is evaluated at 0.25, 0.5 and 0.75, and the fourth update ends the
    // flight. The fraction below therefore stays under 1.
    if (elapsed_ >= time_) {
        effect_->SetPosition(to_);
        return true;
    }

    // Must be read before `MoveTo`, because the tangent is the difference between the new point
    // and this position.
    const Vector3 previous = effect_->Position();
    const Vector3 point = track_->Evaluate(elapsed_ / time_, from_, to_);
    MoveTo(point);
    Vector3 direction = direction_ == TrackDirectionType::Target ? to_ - point : point - previous;
    // Keeps an object on the ground level while it turns. If nothing is left of the direction, for
    // example with the target straight above, the check below keeps the previous rotation, as a
    // zero vector has no direction.
    if (isOnGround_) direction.y = 0;
    if (direction_ != TrackDirectionType::Fixed && direction != Vector3::Zero())
        effect_->SetLocalRotation(Quaternion::LookRotation(direction));
    return false;
}

void ActTrackEffect::MoveTo(Vector3 position) {
    effect_->SetPosition(position);
    if (isOnGround_) Staging::PutOnGround(*effect_);
}

void ActTrackEffect::End(bool isCancel) {
    constexpr float kBlend = 0.05f;
    constexpr float kLingerSeconds = 3;
    Act::End(isCancel);
    // A random track belongs to this act, but the other tracks come straight from `TrackMgr` and
    // must remain for later acts.
    if (isTrackRandom_) Destroy(track_);

    const Ref<SceneObject> effect = std::exchange(effect_, nullptr);
    // A scene object stays where the flight left it.
    if (!effect || !sceneObjectName_.empty()) return;
    const auto animator = hasEndAnimation_ ? effect->GetComponentBelow<StateAnimator>(Among::Active) : nullptr;
    if (!animator) return ResourceMgr::Unload(effect);
    animator->CrossFade("End", kBlend);
    // Leaves the effect in the scene for 3 seconds so that the "End" animation can be seen.
    // Without an animator the effect is unloaded at once.
    Destroy(effect, kLingerSeconds);
}

}  // namespace Qelt::Act
