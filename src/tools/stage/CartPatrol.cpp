#include "act/motion/ActorMotion.h"
#include "act/motion/Move.h"
#include "engine/loop/Time.h"
#include "engine/scene/SceneObject.h"

/// Moves its object from child to child of a route, in a loop. Uses the object's `Move` component, and passes the
/// direction to the object's `ActorMotion`.
class CartPatrol final : public Component {
public:
    static void Describe(Fields& fields) {
        fields.Field("route", &CartPatrol::route_);
        fields.Field("pace", &CartPatrol::pace_);
    }

private:
    static constexpr float kDegreesPerSecond = 150;

    void EachFrame() override {
        Move& move = *Owner().GetComponent<Move>();
        if (!move.end || move.timeLapsed + Time::Delta() > move.time) BeginNextLeg(move);

        const Quaternion ahead = Quaternion::LookRotation(move.end->Position() - move.start->Position());
        bearing_ = RotateTowards(bearing_.value_or(ahead), ahead, kDegreesPerSecond * Time::Delta());
        const Vector3 direction = *bearing_ * Vector3::Forward();
        Owner().GetComponent<ActorMotion>()->SetMoveDirection(direction.x, direction.z);
    }

    void BeginNextLeg(Move& move) {
        SceneObject& from = move.end ? *move.end : route_->Child(0);
        SceneObject& to = route_->Child((from.SiblingIndex() + 1) % route_->ChildCount());
        move.timeLapsed = move.end ? move.timeLapsed - move.time : 0;
        move.SetInfo(from, to, Distance(from.Position(), to.Position()) / pace_, nullptr, nullptr);
    }

    Ref<SceneObject> route_;
    /// In world units per second.
    float pace_ = 1;
    std::optional<Quaternion> bearing_;
};

REGISTER_TYPE(CartPatrol);
