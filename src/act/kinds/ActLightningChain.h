#pragma once

#include "act/kinds/LightningChain.h"
#include "act/kinds/Staging.h"
#include "act/running/Act.h"

namespace Qelt::Act {

/// Hangs a template with a `LightningChain` between two actors.
class ActLightningChain final : public Act, public CustomAct {
public:
    ActLightningChain(ActSet& actSet, const PropertiesParameter& para);

    bool Start() override;
    bool Update(const TimeDeltaInfo& info) override;
    void End(bool isCancel) override;

private:
    struct ChainEnd {
        /// The bone, or else the model.
        Ref<SceneObject> Anchor() const;

        std::shared_ptr<Actor> actor;
        std::string boneName;
        Vector3 offset;
    };

    /// So that an end stays where it was when its actor goes.
    void NoteEnds();

    std::string assetPath_;
    int detail_;
    int displacement_;
    float liveTime_;
    ChainEnd start_;
    ChainEnd target_;

    Ref<SceneObject> effect_;
    /// Empty if the start gave up.
    Ref<Utils::LightningChain> chain_;
    float lived_ = 0;
};

}  // namespace Qelt::Act
