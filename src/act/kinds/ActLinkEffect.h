#pragma once

#include "act/kinds/Staging.h"
#include "act/running/Act.h"

class Ribbon;

namespace Qelt::Act {

/// An act that shows a `Ribbon` between two actors, such as a beam or a rope.
class ActLinkEffect final : public Act, public CustomAct {
public:
    ActLinkEffect(ActSet& actSet, const PropertiesParameter& para);

    bool Start() override;
    bool Update(const TimeDeltaInfo& info) override;
    void End(bool isCancel) override;

private:
    struct LineEnd {
        std::shared_ptr<Actor> actor;
        std::string boneName;
        Ref<SceneObject> bone = {};
        /// The last position of the bone, which is used if the bone is destroyed. Zero if no bone was found.
        Vector3 position = {};
    };

    Ref<SceneObject> FindTargetBone() const;
    void RefreshLine();

    bool isEnabled_;
    std::string prefab_;
    float width_;
    float time_;
    LineEnd start_;
    LineEnd target_;

    Ref<SceneObject> effect_;
    /// Null if `Start` failed.
    Ref<Ribbon> line_;
    float elapsed_ = 0;
};

}  // namespace Qelt::Act
