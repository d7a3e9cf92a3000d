#pragma once

#include "act/kinds/LightningChain.h"
#include "act/kinds/Staging.h"
#include "act/running/Act.h"

namespace Qelt::Act {

/// An act that shows lightning between two actors. The effect's template must have a `LightningChain`.
class ActLightningChain final : public Act, public CustomAct {
public:
    ActLightningChain(ActSet& actSet, const PropertiesParameter& para);

    bool Start() override;
    bool Update(const TimeDeltaInfo& info) override;
    void End(bool isCancel) override;

private:
    struct ChainEnd {
        /// Returns the bone, or the model if there is no such bone.
        Ref<SceneObject> Anchor() const;

        std::shared_ptr<Actor> actor;
        std::string boneName;
        Vector3 offset;
    };

    /// Stores the positions of both anchors. If an actor is destroyed, the lightning uses the last stored position.
    void StoreEndPositions();

    std::string assetPath_;
    int detail_;
    int displacement_;
    float liveTime_;
    ChainEnd start_;
    ChainEnd target_;

    Ref<SceneObject> effect_;
    /// Null if `Start` failed.
    Ref<Utils::LightningChain> chain_;
    float elapsed_ = 0;
};

}  // namespace Qelt::Act
