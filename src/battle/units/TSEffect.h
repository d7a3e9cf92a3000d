#pragma once

#include <vector>

#include "engine/maths/Vector3.h"
#include "engine/object/Callback.h"
#include "engine/scene/Component.h"

class Particles;
class StateAnimator;
class Trail;

/// The simplest effect: it flies straight at an object, or stays where it is for a time. Skills use `TSEffect1`.
class TSEffect final : public Component {
public:
    /// What is seen of the effect.
    struct EffectInfo {
        static void Describe(Fields& fields);
        void Enable(bool enable) const;

        std::vector<Ref<Particles>> ps;
        std::vector<Ref<Trail>> trail;
        std::vector<Ref<StateAnimator>> anim;
    };

    static void Describe(Fields& fields);

    EffectInfo effectInfo;
    /// The effect has arrived within this squared distance on the ground.
    float maxCollideDisSquare = 0.1f;

    /// With a speed it flies, and calls `moveEnd` when it arrives; without one it hides after `totalTime`.
    void Init(Ref<SceneObject> target, float speed, float totalTime, Callback<> moveEnd);
    /// Switches the effect off and parks it far below the ground.
    void HideEffect();
    void MoveEnd() const { moveEnd_(); }
    void LineMove();
    bool IsActive() const { return isActive_; }

    void EachFrame() override;

private:
    Task HideAfter(float seconds);

    Ref<SceneObject> target_;
    float speed_ = 0;
    bool isActive_ = false;
    Callback<> moveEnd_;
};
