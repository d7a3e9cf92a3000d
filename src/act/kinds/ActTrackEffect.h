#pragma once

#include <optional>

#include "act/kinds/Staging.h"
#include "act/running/Act.h"
#include "act/values/MixedValue.h"

class TrackInfo;

namespace Qelt::Act {

/// An act that moves an effect, or an object of the scene, along a track. The start and the end of the track are fixed
/// when the flight begins.
class ActTrackEffect final : public Act, public CustomAct {
public:
    ActTrackEffect(ActSet& actSet, const PropertiesParameter& para);

    bool Start() override;
    bool Update(const TimeDeltaInfo& info) override;
    void End(bool isCancel) override;

private:
    struct FlightEnd {
        /// Without an actor, returns `position` plus `offset`. With an actor, returns a point on the actor (see
        /// `Staging::PointOn`), or nothing if the actor has no model.
        std::optional<Vector3> Locate() const;

        std::shared_ptr<Actor> actor;
        std::string boneName;
        Vector3 position;
        Vector3 offset;
    };

    /// Creates the effect at the start of the track. Returns false if the template or the start actor's model is
    /// missing.
    bool LoadEffect();
    /// Uses the scene object `sceneObjectName_` as the effect. Returns false if there is no such object.
    bool FindSceneObject();
    void MoveTo(Vector3 position);

    std::string prefab_;
    /// If not empty, the act moves the scene object with this name instead of a copy of the prefab, and does not
    /// destroy the object.
    std::string sceneObjectName_;
    float time_;
    Vector3 scale_;
    TrackDirectionType direction_;
    FlightEnd start_;
    FlightEnd target_;
    bool hasEndAnimation_;
    bool isOnGround_;
    std::string trackName_;
    bool isTrackRandom_;

    Ref<SceneObject> effect_;
    /// Null if `Start` failed. A random track is a copy that the act destroys.
    Ref<TrackInfo> track_;
    Vector3 from_;
    Vector3 to_;
    float elapsed_ = 0;
};

}  // namespace Qelt::Act
