#pragma once

#include <vector>

#include "battle/effects/MountPoint.h"
#include "battle/effects/moves/MoveTranInfo.h"
#include "engine/maths/Curve.h"
#include "engine/maths/Rect.h"

class ClipPlayer;
class Particles;
class Renderer;
class Ribbon;
class StateAnimator;
class Trail;

namespace Game::Effect {

/// Straight, homing, an arc of fixed height, an arc by a curve, a Bezier curve, a chain of waypoints, a beam, a circle.
DESCRIBED_ENUM(FlyEnum, LINE, CURVE, FIXHEITHTCURVE, ANIMATIONCURVE, BEZIER, EJECTION, Beam, CIRCLE);

/// Either of the last two allows scaling.
DESCRIBED_ENUM(EffectScaleTypeEnum, NONE, MODEL_SCALE, SKILL_PROP_SCALE);

/// What an effect's template says. Times are seconds, angles degrees; empty entries of lists are skipped.
class EffectSettings : public Component {
public:
    using MoveTranInfo = Effect::MoveTranInfo;
    using PointRangeInfo = Effect::PointRangeInfo;

    static void Describe(Fields& fields);

    // What is switched on and off with the effect.
    std::vector<Ref<StateAnimator>> anim_arr;
    std::vector<Ref<ClipPlayer>> animation_arr;
    std::vector<Ref<Renderer>> ren_arr;
    std::vector<Ref<Particles>> particle_arr;
    /// On from a move's second step, so that they draw no streak from where the effect was before.
    std::vector<Ref<Trail>> trail_arr;
    EffectScaleTypeEnum scale_type = EffectScaleTypeEnum::NONE;
    std::vector<Ref<SceneObject>> scale_tran_list;

    // How it stands.
    /// The effect never moves, and starts turned like its source.
    bool IsOnTargetPos = false;
    /// The effect's rotation is undone late in each frame: the world's with `IsFollow`, otherwise the local one.
    bool IgnoreRotation = false;
    bool IsFollow = false;
    MountPointEnum startMountPoint = MountPointEnum::NONE;
    MountPointEnum endMountPoint = MountPointEnum::NONE;
    /// Where a line move may start, in the effect's xy plane.
    Rect birthOffsetRect;
    /// Where a line move may aim, in the effect's xy plane.
    Rect targetOffsetRect;

    // How it ends.
    /// The effect hides `AutoDestoryTime` after its start, and is reset 0.1 s after that.
    bool IsAutoDestory = false;
    float AutoDestoryTime = 0;
    /// From the arrival to the hiding; `ImmediateDestoryObjects` do not wait for that.
    float DelayDestoryTime = 0;
    std::vector<Ref<SceneObject>> ImmediateDestoryObjects;
    /// After arriving the effect flies back to its source, once.
    bool IsRebound = false;
    /// For the relation loader; below 1 for none.
    int RelationEffectId = 0;

    // How it flies.
    FlyEnum FlyType = FlyEnum::LINE;
    std::vector<MoveTranInfo> MTList;
    /// The effect arrives within `MaxCollideDis` of the target, and does not ask the target's collider.
    bool ignoreColliderBox = false;
    float MaxCollideDis = 0.1f;
    /// The angle between the paths of a fan, and the pitch at which a homing shot starts.
    float StartAngle = 10;
    float LimitAngleClamp = 10;
    /// How far the paths of a fan fly.
    float LimitDis = 20;
    /// Only range ends a fan's paths; a Bezier path ends at its last control point, and only by time.
    bool IsOnlyCheckDis = false;
    float FixHeightCurve_Height = 5;
    /// Over a flight that runs from 0 to 1, in units of `maxCurveHeight`.
    Curve animationCurve;
    float maxCurveHeight = 5;

    std::vector<PointRangeInfo> PointsList;
    /// At a closer target a Bezier shot flies straight.
    float BezierMinDis = 4;
    /// How far ahead on its curve a Bezier shot looks, as a share of the flight.
    float BezierRotateTimeStamp = 0.0001f;
    /// If above 0: the distance at which control points hold as they are written.
    float BezierStandardDistance = 0;

    std::vector<Ref<SceneObject>> GoBeamLineRendererPrefab;
    /// The ribbons of `GoBeamLineRendererPrefab`, found at each start.
    std::vector<Ref<Ribbon>> BeamLineRendererPrefab;
    Ref<SceneObject> BeamStartPrefab;
    Ref<SceneObject> BeamEndPrefab;
    /// Repeats of the texture a second.
    float fBeamTextureScrollSpeed = 1;
    /// The length of one repeat of the texture.
    float fBeamTextureLengthScale = 3;

    float CircleRadius = 5;
    /// A circle that replaces one of its name on the same source is `CircleOverlayScale` larger than that.
    float CircleScale = 1;
    float CircleOverlayScale = 0.5f;
    float MaxCircleScale = 3;
    /// How far a circle's height wanders either way.
    float CircleOffset = 1;
    /// How fast a circle's height wanders, in units a second.
    float CircleOffsetSpeed = 1;

    // Templates may carry these; nothing reads them.
    bool IsAutoDestoryFollowSkill = false;
    bool IsCollisionShake = false;
    float DelayShakeTime = 0;
    int ShakeId = 0;
    std::vector<Ref<SceneObject>> EffectHeroOnlyList;
};

}  // namespace Game::Effect
