#pragma once

#include "act/kinds/Staging.h"
#include "act/running/Act.h"

namespace Qelt::Act {

/// What `ActEffect` and `ActAreaEffect` share: an effect that stands somewhere, or hangs on an actor, for a time, and
/// an afterglow that takes over when it ends.
class PlacedEffectAct : public Act {
public:
    void End(bool isCancel) override;

protected:
    PlacedEffectAct(ActSet& actSet, const PropertiesParameter& para, std::shared_ptr<Actor> actor);

    /// Whether the act is enabled and, with "bind_bone", its bone is there and switched off.
    bool MayPlay() const;
    /// A hidden effect, named after its template and the set's cookie. Empty if there is no such template.
    Ref<SceneObject> Load(const std::string& path) const;
    /// Puts the effect on the actor, or at `origin` without one. False if it needs an actor or a model that is not
    /// there.
    bool Place(Vector3 origin, Vector3 attachedAngles);
    /// With "is_child" puts the effect under the actor's model; true if it did.
    bool BecomeChild();
    void TurnAndShow();
    /// Counts the step, and tells whether the time is over.
    bool Age(const TimeDeltaInfo& info);

    std::string prefab_;
    Vector3 offset_;
    bool isAttached_;
    bool isOnGround_;
    std::shared_ptr<Actor> actor_;

    Ref<SceneObject> effect_;
    /// Hidden until the end.
    Ref<SceneObject> afterglow_;
    Ref<SceneObject> bone_;

private:
    /// False if the effect has no animator.
    bool PlayEndAnimation() const;

    bool isEnabled_;
    float time_;
    float offsetDegree_;
    std::string boneName_;
    bool isOffsetRandom_;
    bool isChild_;
    bool bindsBone_;
    bool hasEndAnimation_;
    float lived_ = 0;
};

}  // namespace Qelt::Act
