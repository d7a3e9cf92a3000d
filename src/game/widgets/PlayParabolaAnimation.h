#pragma once

#include "engine/animation/Tween.h"
#include "engine/maths/Curve.h"
#include "engine/maths/Vector3.h"
#include "engine/scene/Component.h"

/// Moves its object along a curve between two world positions.
class PlayParabolaAnimation final : public Component {
public:
    static void Describe(Fields& fields);
    /// Returns the z rotation, in degrees, that turns a picture facing left towards `end`. Known limitation: the result
    /// is wrong if `end` is to the right of `begin` and not below it.
    static float GetRotateAngleOfZ(Vector3 begin, Vector3 end);

    void SetDuration(float seconds) { Duration = seconds; }
    void SetOffset(float x, float y, float z);

    /// Starts a flight to `end`, and then to `target` if that is not null. The object must already be at `begin`.
    /// Cancels a running flight without calling its `onComplete`.
    /// If `isOffset` is true, the flight uses the current offsets. Otherwise, random offsets get new random values, and
    /// a fixed `OffsetX` is mirrored unless the flight goes to the left.
    void BeginPlay(Vector3 begin, Vector3 end, Ref<SceneObject> target, bool isOffset, Callback<> onComplete,
                   Callback<Ref<SceneObject>> onStart = nullptr);
    /// Skips the rest of the delay.
    void AdvanceStart() { StartFly = true; }
    void SetParticlesLocalScale();
    void OnMoveFinish() { onComplete_(); }

    float Duration = 10;
    // The offset of the curve's first control point from the middle between the start and the end:

    bool IsXRandom = false;
    float OffsetX = 0, MaxOffsetX = 0, MinOffsetX = 0;
    bool IsYRandom = false;
    float OffsetY = 0, MaxOffsetY = 0, MinOffsetY = 0;
    bool IsZRandom = false;
    float OffsetZ = 0, MaxOffsetZ = 0, MinOffsetZ = 0;
    /// Seconds before the start.
    float delayed = 0;
    Curve easeCurve = Curve::EaseInOut(0, 0, 1, 1);
    /// All particle systems below this object get the scale of the flying object. May be null.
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
    /// The number of flights so far.
    int flights_ = 0;
    bool isHoming_ = false;
};
