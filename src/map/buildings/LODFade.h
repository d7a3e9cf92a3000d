#pragma once

#include "engine/graphics/Renderer.h"
#include "engine/object/Asset.h"

namespace Qelt::Map {

class BuildingLODManager;

/// The settings of an `LODFade`. The alpha falls from 1 at `minCameraHeight` to `minAlpha` at `maxCameraHeight`.
class FadeConfig final : public Asset {
public:
    static void Describe(Fields& fields);

    float minCameraHeight = 20;
    float maxCameraHeight = 40;
    float minAlpha = 0;
};

/// Fades out the renderers of its object and its children as the camera rises. Changes their shared materials, so other
/// objects with these materials fade too.
class LODFade final : public Component {
public:
    static void Describe(Fields& fields);

    Ref<FadeConfig> config;
    Ref<Material> objectMaterial;

    /// Sets the alpha, and registers this component with `manager`, which then calls `UpdateAlpha` when the camera's
    /// height changes.
    void Init(Ref<BuildingLODManager> manager);
    void UpdateAlpha();

    void WhenDestroyed() override;

private:
    std::vector<Ref<Renderer>> renderers_;
    Ref<BuildingLODManager> lodManager_;
};

}  // namespace Qelt::Map
