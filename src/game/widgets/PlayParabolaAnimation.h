#pragma once

#include "engine/animation/Tween.h"
#include "engine/maths/Curve.h"
#include "engine/maths/Vector3.h"
#include "engine/scene/Component.h"

/// Flies its object along a curve between two points of the world.
class PlayParabolaAnimation final : public Component {
public:
    static void Describe(Fields& fields);
    /// The turn about z, in degrees, of a thing that points left and is to trail behind a flight between these points.
    static float GetRotateAngleOfZ(Vector3 begin, Vector3 end);

    void SetDuration(float seconds) { Duration = seconds; }
    void SetOffset(float x, float y, float z);

    /// The caller has put the object at `begin`. From `end` it goes on to `target`, if there is one. With `isOffset`
    /// the offsets stay as they are; otherwise they are drawn, and a fixed `OffsetX` is mirrored with the direction.
    /// A flight that is under way ends without its callback.
    void BeginPlay(Vector3 begin, Vector3 end, Ref<SceneObject> target, bool isOffset, Callback<> onComplete,
                   Callback<Ref<SceneObject>> onStart = nullptr);
    /// Cuts the delay short.
    void AdvanceStart() { StartFly = true; }
    void SetParticlesLocalScale();
    void OnMoveFinish() { onComplete_(); }

    float Duration = 10;
    // How far the curve's control point lies from the middle of the straight line.
    bool IsXRandom = false;
    float OffsetX = 0, MaxOffsetX = 0, MinOffsetX = 0;
    bool IsYRandom = false;
    float OffsetY = 0, MaxOffsetY = 0, MinOffsetY = 0;
    bool IsZRandom = false;
    float OffsetZ = 0, MaxOffsetZ = 0, MinOffsetZ = 0;
    /// Seconds before the start.
    float delayed = 0;
    Curve easeCurve = Curve::EaseInOut(0, 0, 1, 1);
    /// The particle systems below it get the object's scale.
    Ref<SceneObject> ParticlesParent;
    bool StartFly = false;

private:
    void WhenCreated() override { oriOffsetX_ = OffsetX; }
    void EachFrame() override;

    Task Delay();
    Task Fly(Vector3 begin, Vector3 end, Callback<Ref<SceneObject>> onStart);
    void OnPathEnded();

    float oriOffsetX_ = 0;
    Callback<> onComplete_;
    Ref<SceneObject> target_;
    Tween flight_;
    bool isHoming_ = false;
};
