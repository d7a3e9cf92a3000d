#pragma once

#include "engine/graphics/Renderer.h"
#include "engine/object/Asset.h"

namespace Qelt::Map {

class BuildingLODManager;

/// Between the two heights of the camera, the alpha falls from 1 to `minAlpha`.
class FadeConfig final : public Asset {
public:
    static void Describe(Fields& fields);

    float minCameraHeight = 20;
    float maxCameraHeight = 40;
    float minAlpha = 0;
};

/// Fades the renderers at and below its object as the camera climbs. It writes to their shared materials, so all that
/// use one fade alike.
class LODFade final : public Component {
public:
    static void Describe(Fields& fields);

    Ref<FadeConfig> config;
    Ref<Material> objectMaterial;

    /// From now on the manager calls `UpdateAlpha` while the camera's height changes.
    void Init(Ref<BuildingLODManager> manager);
    void UpdateAlpha();

    void WhenDestroyed() override;

private:
    std::vector<Ref<Renderer>> renderers_;
    Ref<BuildingLODManager> lodManager_;
};

}  // namespace Qelt::Map
