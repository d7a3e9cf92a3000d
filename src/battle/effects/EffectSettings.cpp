/*
 * Registers the settings of an effect with `Fields`, each under a string equal to the member's
 * name. The parts of the effect read these members through `Effect()`, so a value set here decides
 * which objects they switch, scale or offset. The strings are separate from the members: renaming
 * a member does not change the name that is registered.
 */
#include "battle/effects/EffectSettings.h"

#include "engine/animation/ClipPlayer.h"
#include "engine/animation/StateAnimator.h"
#include "engine/maths/MathsFields.h"
#include "engine/particles/Particles.h"
#include "engine/particles/Trail.h"
#include "engine/scene/SceneObject.h"

namespace Game::Effect {

void EffectSettings::Describe(Fields& fields) {
    // State animators, which go back to their last state when they are enabled again.
    fields.Field("anim_arr", &EffectSettings::anim_arr);
    // Clip players, which are started and stopped only while their own object is active.
    fields.Field("animation_arr", &EffectSettings::animation_arr);
    fields.Field("ren_arr", &EffectSettings::ren_arr);
    fields.Field("particle_arr", &EffectSettings::particle_arr);
    // These trails are not switched by `ShowObjActivity`.
    fields.Field("trail_arr", &EffectSettings::trail_arr);
    // `NONE` turns scaling off, even if `scale_tran_list` has objects.
    fields.Field("scale_type", &EffectSettings::scale_type);
    // An empty list also turns scaling off. Null entries are skipped.
    fields.Field("scale_tran_list", &EffectSettings::scale_tran_list);
    fields.Field("IsOnTargetPos", &EffectSettings::IsOnTargetPos);
    fields.Field("IgnoreRotation", &EffectSettings::IgnoreRotation);
    fields.Field("IsFollow", &EffectSettings::IsFollow);
    fields.Field("startMountPoint", &EffectSettings::startMountPoint);
    fields.Field("endMountPoint", &EffectSettings::endMountPoint);
    // The x and y ranges of the random start offset. A default rectangle gives no offset and
    // leaves the start position unchanged.
    fields.Field("birthOffsetRect", &EffectSettings::birthOffsetRect);
    // The same for the target point, chosen independently of the start offset.
    fields.Field("targetOffsetRect", &EffectSettings::targetOffsetRect);
    fields.Field("IsAutoDestory", &EffectSettings::IsAutoDestory);
    fields.Field("AutoDestoryTime", &EffectSettings::AutoDestoryTime);
    // Counts from the call of `OnCollision`. A value of 0 or less hides the effect at once.
    fields.Field("DelayDestoryTime", &EffectSettings::DelayDestoryTime);
    // Switched off on collision while the rest of the effect stays for `DelayDestoryTime`. Without
    // a delay this list is not used there, since the whole effect is hidden.
    fields.Field("ImmediateDestoryObjects", &EffectSettings::ImmediateDestoryObjects);
    // Sends the effect back once, with `Src` and `Target` swapped.
    fields.Field("IsRebound", &EffectSettings::IsRebound);
    fields.Field("RelationEffectId", &EffectSettings::RelationEffectId);
    // On arrival, `EJECTION` with a path index of 0 or more passes false to `OnShowRelationRes`.
    // Other cases pass true.
    fields.Field("FlyType", &EffectSettings::FlyType);
    fields.Field("MTList", &EffectSettings::MTList);
    fields.Field("ignoreColliderBox", &EffectSettings::ignoreColliderBox);
    fields.Field("MaxCollideDis", &EffectSettings::MaxCollideDis);
    fields.Field("StartAngle", &EffectSettings::StartAngle);
    fields.Field("LimitAngleClamp", &EffectSettings::LimitAngleClamp);
    fields.Field("LimitDis", &EffectSettings::LimitDis);
    fields.Field("IsOnlyCheckDis", &EffectSettings::IsOnlyCheckDis);
    fields.Field("FixHeightCurve_Height", &EffectSettings::FixHeightCurve_Height);
    fields.Field("animationCurve", &EffectSettings::animationCurve);
    fields.Field("maxCurveHeight", &EffectSettings::maxCurveHeight);
    fields.Field("PointsList", &EffectSettings::PointsList);
    fields.Field("BezierMinDis", &EffectSettings::BezierMinDis);
    fields.Field("BezierRotateTimeStamp", &EffectSettings::BezierRotateTimeStamp);
    fields.Field("BezierStandardDistance", &EffectSettings::BezierStandardDistance);
    // A list of objects, switched together with the two single objects below.
    fields.Field("GoBeamLineRendererPrefab", &EffectSettings::GoBeamLineRendererPrefab);
    fields.Field("BeamStartPrefab", &EffectSettings::BeamStartPrefab);
    fields.Field("BeamEndPrefab", &EffectSettings::BeamEndPrefab);
    fields.Field("fBeamTextureScrollSpeed", &EffectSettings::fBeamTextureScrollSpeed);
    fields.Field("fBeamTextureLengthScale", &EffectSettings::fBeamTextureLengthScale);
    fields.Field("CircleRadius", &EffectSettings::CircleRadius);
    fields.Field("CircleScale", &EffectSettings::CircleScale);
    fields.Field("CircleOverlayScale", &EffectSettings::CircleOverlayScale);
    fields.Field("MaxCircleScale", &EffectSettings::MaxCircleScale);
    fields.Field("CircleOffset", &EffectSettings::CircleOffset);
    fields.Field("CircleOffsetSpeed", &EffectSettings::CircleOffsetSpeed);
    fields.Field("IsAutoDestoryFollowSkill", &EffectSettings::IsAutoDestoryFollowSkill);
    fields.Field("IsCollisionShake", &EffectSettings::IsCollisionShake);
    fields.Field("DelayShakeTime", &EffectSettings::DelayShakeTime);
    fields.Field("ShakeId", &EffectSettings::ShakeId);
    fields.Field("EffectHeroOnlyList", &EffectSettings::EffectHeroOnlyList);
}

}  // namespace Game::Effect
