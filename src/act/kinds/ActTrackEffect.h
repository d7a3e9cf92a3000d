#pragma once

#include <optional>

#include "act/kinds/Staging.h"
#include "act/running/Act.h"
#include "act/values/MixedValue.h"

class TrackInfo;

namespace Qelt::Act {

/// Flies an effect, or an object of the scene, along a track. Both ends are fixed when the flight begins.
class ActTrackEffect final : public Act, public CustomAct {
public:
    ActTrackEffect(ActSet& actSet, const PropertiesParameter& para);

    bool Start() override;
    bool Update(const TimeDeltaInfo& info) override;
    void End(bool isCancel) override;

private:
    struct FlightEnd {
        /// On the actor, or at the position without one. Nothing if the actor has no model.
        std::optional<Vector3> Locate() const;

        std::shared_ptr<Actor> actor;
        std::string boneName;
        Vector3 position;
        Vector3 offset;
    };

    // Both set `effect_` and `from_`, or answer false.
    bool LoadEffect();
    bool BorrowEffect();
    void MoveTo(Vector3 position);

    std::string prefab_;
    /// The name of an object of the scene, which flies in place of the prefab and outlives the act.
    std::string borrowedName_;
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
    /// Empty if the start gave up. A random one is a copy that belongs to the act.
    Ref<TrackInfo> track_;
    Vector3 from_;
    Vector3 to_;
    float lived_ = 0;
};

}  // namespace Qelt::Act
