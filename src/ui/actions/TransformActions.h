#pragma once

#include "engine/maths/Vector3.h"
#include "ui/actions/UIAction.h"

class UiRect;

namespace Qelt {

class UISkewImage;

/// Changes the position, scale or rotation of its target to a value or by an amount.
class PlacementAction : public UICostantAction {
public:
    /// `Position` is the anchored position, and `Rotation` the local Euler angles in degrees. Both require a `UiRect`
    /// on the target.
    enum class Value { Position, Scale, Rotation };
    enum class Way { To, By };

    PlacementAction(Value value, Way way, Vector3 amount, float time);

private:
    void Capture(SceneObject& target) override;
    void Apply(float progress) override;

    Value value_;
    Way way_;
    Vector3 amount_;
    Vector3 origin_;
    Ref<UiRect> rect_;
};

struct MoveTo : Cloneable<MoveTo, PlacementAction> {
    MoveTo(Vector2 desPos, float time) : MoveTo(Vector3::FromXY(desPos), time) {}
    MoveTo(Vector3 desPos, float time) : Cloneable(Value::Position, Way::To, desPos, time) {}
};

struct MoveBy : Cloneable<MoveBy, PlacementAction> {
    MoveBy(Vector2 movePos, float time) : Cloneable(Value::Position, Way::By, Vector3::FromXY(movePos), time) {}
};

struct ScaleTo : Cloneable<ScaleTo, PlacementAction> {
    ScaleTo(Vector3 scale, float time) : Cloneable(Value::Scale, Way::To, scale, time) {}
};

/// Adds `scale` to the target's scale, and does not multiply.
struct ScaleBy : Cloneable<ScaleBy, PlacementAction> {
    ScaleBy(Vector3 scale, float time) : Cloneable(Value::Scale, Way::By, scale, time) {}
};

/// Interpolates each angle as a number, so the target may rotate by more than 180 degrees.
struct RotateTo : Cloneable<RotateTo, PlacementAction> {
    RotateTo(Vector3 rotate, float time) : Cloneable(Value::Rotation, Way::To, rotate, time) {}
};

struct RotateBy : Cloneable<RotateBy, PlacementAction> {
    RotateBy(Vector3 rotate, float time) : Cloneable(Value::Rotation, Way::By, rotate, time) {}
};

struct PositionSet : Cloneable<PositionSet, PlacementAction> {
    explicit PositionSet(Vector2 pos) : PositionSet(Vector3::FromXY(pos)) {}
    explicit PositionSet(Vector3 pos) : Cloneable(Value::Position, Way::To, pos, 0) {}
};

struct ScaleSet : Cloneable<ScaleSet, PlacementAction> {
    explicit ScaleSet(Vector3 scale) : Cloneable(Value::Scale, Way::To, scale, 0) {}
};

struct RotateSet : Cloneable<RotateSet, PlacementAction> {
    explicit RotateSet(Vector3 rotate) : Cloneable(Value::Rotation, Way::To, rotate, 0) {}
};

/// Changes the four corner offsets of the target's `UISkewImage`.
class SkewTo : public Cloneable<SkewTo, UICostantAction> {
public:
    SkewTo(Vector3 leftPos, Vector3 rightPos, Vector3 leftBottom, Vector3 rightBottom, float time);

private:
    struct Corners {
        Vector3 leftTop, rightTop, leftBottom, rightBottom;
    };

    void Capture(SceneObject& target) override;
    void Apply(float progress) override;

    Corners origin_;
    Corners destination_;
    Ref<UISkewImage> image_;
};

/// Changes the game's time scale. To reach 0, the action must use unscaled time.
class TimeScaleTo : public Cloneable<TimeScaleTo, UICostantAction> {
public:
    TimeScaleTo(float scale, float time) : Cloneable(time), destination_(scale) {}

private:
    void Capture(SceneObject& target) override;
    void Apply(float progress) override;

    float origin_ = 1;
    float destination_;
};

}  // namespace Qelt
