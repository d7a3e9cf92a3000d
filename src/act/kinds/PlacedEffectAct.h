#pragma once

#include "act/kinds/Staging.h"
#include "act/running/Act.h"

namespace Qelt::Act {

/// The base class of `ActEffect` and `ActAreaEffect`: shows an effect at a position or on an actor for some time. At
/// the end, plays the effect's end animation or shows another effect.
class PlacedEffectAct : public Act {
public:
    void End(bool isCancel) override;

protected:
    PlacedEffectAct(ActSet& actSet, const PropertiesParameter& para, std::shared_ptr<Actor> actor);

    /// Returns false if the act is disabled. If the property "bind_bone" is true, the bone must also exist and be
    /// inactive.
    bool CanPlay() const;
    /// Creates an inactive effect from the template `path`. Returns null if the template is missing.
    Ref<SceneObject> Load(const std::string& path) const;
    /// Places the effect on the actor, or at `origin` if there is no actor. Returns false if a required actor or model
    /// is missing.
    bool Place(Vector3 origin, Vector3 attachedAngles);
    /// If the property "is_child" is set and there is an actor, makes the effect a child of the actor's model and
    /// returns true.
    bool BecomeChild();
    void TurnAndShow();
    /// Returns true when the act's time is over.
    bool AddTime(const TimeDeltaInfo& info);

    std::string prefab_;
    Vector3 offset_;
    bool isAttached_;
    bool isOnGround_;
    std::shared_ptr<Actor> actor_;

    Ref<SceneObject> effect_;
    /// The effect for the end of the act. Inactive until then.
    Ref<SceneObject> finalEffect_;
    Ref<SceneObject> bone_;

private:
    /// Returns false if the effect has no animator.
    bool PlayEndAnimation() const;

    bool isEnabled_;
    float time_;
    float offsetDegree_;
    std::string boneName_;
    bool isOffsetRandom_;
    bool isChild_;
    bool bindsBone_;
    bool hasEndAnimation_;
    float elapsed_ = 0;
};

}  // namespace Qelt::Act
