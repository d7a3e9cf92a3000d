#pragma once

#include <vector>

#include "engine/maths/Vector3.h"
#include "engine/object/Callback.h"
#include "engine/scene/Component.h"

class Particles;
class StateAnimator;
class Trail;

/// A simple effect that flies straight to an object, or stays in place for a time. Skills use `TSEffect1` instead.
class TSEffect final : public Component {
public:
    /// The visible parts of the effect.
    struct EffectInfo {
        static void Describe(Fields& fields);
        void Enable(bool enable) const;

        std::vector<Ref<Particles>> ps;
        std::vector<Ref<Trail>> trail;
        std::vector<Ref<StateAnimator>> anim;
    };

    static void Describe(Fields& fields);

    EffectInfo effectInfo;
    /// The effect has arrived when its squared distance to the target is at most this value. The height is ignored.
    float maxCollideDisSquare = 0.1f;

    /// If `speed` is positive, the effect flies to `target` and calls `moveEnd` on arrival. Otherwise, the effect is
    /// hidden after `totalTime` seconds.
    void Init(Ref<SceneObject> target, float speed, float totalTime, Callback<> moveEnd);
    /// Disables the effect and moves it far below the ground.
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
