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

/// The path of the effect. In order: a straight line, an arc with the initial pitch `StartAngle`, an arc of fixed
/// height, an arc from `animationCurve`, a Bezier curve, a chain of waypoints, a beam, a circle.
DESCRIBED_ENUM(FlyEnum, LINE, CURVE, FIXHEITHTCURVE, ANIMATIONCURVE, BEZIER, EJECTION, Beam, CIRCLE);

/// `NONE` disables scaling. The other two values have the same effect.
DESCRIBED_ENUM(EffectScaleTypeEnum, NONE, MODEL_SCALE, SKILL_PROP_SCALE);

/// The fields of an effect's template. Times are in seconds, angles in degrees. Null references in lists are ignored.
class EffectSettings : public Component {
public:
    using MoveTranInfo = Effect::MoveTranInfo;
    using PointRangeInfo = Effect::PointRangeInfo;

    static void Describe(Fields& fields);

    // Components that are enabled and disabled together with the effect.

    std::vector<Ref<StateAnimator>> anim_arr;
    std::vector<Ref<ClipPlayer>> animation_arr;
    std::vector<Ref<Renderer>> ren_arr;
    std::vector<Ref<Particles>> particle_arr;
    /// Disabled when a move starts, so that no trail is drawn from the effect's previous position. Enabled in the
    /// second step of the move.
    std::vector<Ref<Trail>> trail_arr;

    EffectScaleTypeEnum scale_type = EffectScaleTypeEnum::NONE;
    std::vector<Ref<SceneObject>> scale_tran_list;

    // Position and rotation.

    /// If true, the effect does not fly, but gets the rotation of its source when it starts.
    bool IsOnTargetPos = false;
    /// If true, the effect's rotation is set to zero in each frame: the world rotation if `IsFollow` is true, else the
    /// rotation relative to the parent.
    bool IgnoreRotation = false;
    bool IsFollow = false;
    MountPointEnum startMountPoint = MountPointEnum::NONE;
    MountPointEnum endMountPoint = MountPointEnum::NONE;
    /// The start of a straight flight is moved by a random offset in this area, in the effect's xy plane.
    Rect birthOffsetRect;
    /// The same kind of area for the target. Not used by any move.
    Rect targetOffsetRect;

    // The end of the effect.

    /// If true, the effect is hidden `AutoDestoryTime` after its start, and reset 0.1 s later.
    bool IsAutoDestory = false;
    float AutoDestoryTime = 0;
    /// The time from the arrival until the effect is hidden. `ImmediateDestoryObjects` are hidden on arrival. An effect
    /// with several straight paths ignores this time.
    float DelayDestoryTime = 0;
    std::vector<Ref<SceneObject>> ImmediateDestoryObjects;
    /// If true, the effect flies back to its source after its arrival. Ignored if `FlyType` is `EJECTION`.
    bool IsRebound = false;
    /// The id of the hit effect, which is passed to the callback that loads it. Below 1 for none.
    int RelationEffectId = 0;

    // The flight.

    FlyEnum FlyType = FlyEnum::LINE;
    std::vector<MoveTranInfo> MTList;
    /// If true, the effect has arrived when it is within `MaxCollideDis` of the target. The target's collider is
    /// ignored.
    bool ignoreColliderBox = false;
    float MaxCollideDis = 0.1f;
    /// If the effect has several straight paths, the angle between them. If `FlyType` is `CURVE`, the initial pitch.
    float StartAngle = 10;
    float LimitAngleClamp = 10;
    /// If the effect has several straight paths, their maximum length.
    float LimitDis = 20;
    /// If true, a path does not end near the target, but only when the effect touches the target's collider or reaches
    /// the end of the path. Used only for Bezier paths and for several straight paths.
    bool IsOnlyCheckDis = false;
    float FixHeightCurve_Height = 5;
    /// Maps the elapsed part of the flight (0 to 1) to the height of an arc, which is multiplied by `maxCurveHeight`.
    Curve animationCurve;
    float maxCurveHeight = 5;

    std::vector<PointRangeInfo> PointsList;
    /// If the target is closer than this, a Bezier projectile flies straight.
    float BezierMinDis = 4;
    /// A Bezier projectile faces the point of its path that is ahead by this fraction of the flight time.
    float BezierRotateTimeStamp = 0.0001f;
    /// If above 0, control points are scaled by the distance to the target, divided by this value.
    float BezierStandardDistance = 0;

    std::vector<Ref<SceneObject>> GoBeamLineRendererPrefab;
    /// The ribbons of `GoBeamLineRendererPrefab`, found at each start.
    std::vector<Ref<Ribbon>> BeamLineRendererPrefab;
    Ref<SceneObject> BeamStartPrefab;
    Ref<SceneObject> BeamEndPrefab;
    /// The speed at which the beam's texture moves, in repeats of the texture per second.
    float fBeamTextureScrollSpeed = 1;
    /// The length of one repeat of the texture.
    float fBeamTextureLengthScale = 3;

    float CircleRadius = 5;
    /// The scale of an effect with the `FlyType` `CIRCLE`. If the effect replaces an older effect of the same name, the
    /// new scale is the old scale plus `CircleOverlayScale`, but at most `MaxCircleScale`.
    float CircleScale = 1;
    float CircleOverlayScale = 0.5f;
    float MaxCircleScale = 3;
    /// The greatest random offset of a circle's height, up or down.
    float CircleOffset = 1;
    /// The speed at which a circle's height changes, in units a second.
    float CircleOffsetSpeed = 1;

    // Not used by the game, but accepted in templates.

    bool IsAutoDestoryFollowSkill = false;
    bool IsCollisionShake = false;
    float DelayShakeTime = 0;
    int ShakeId = 0;
    std::vector<Ref<SceneObject>> EffectHeroOnlyList;
};

}  // namespace Game::Effect
