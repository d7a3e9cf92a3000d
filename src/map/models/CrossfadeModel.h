#pragma once

#include "map/models/Models.h"

class Renderer;

namespace Qelt::Map {

/// Marks the part of a model that is switched off once a fade towards that model is complete.
class HideLastLOD final : public Component {};

struct Crossfade {
    int curLOD = 0;
    int newLOD = 0;
    /// The camera height at which the new LOD begins to take over.
    float lowerHeight = 0;
    /// The camera height from which the new LOD stands alone.
    float upperHeight = 0;
    /// Whether the present LOD is shown, and fades out, meanwhile.
    bool keepOldLOD = false;
};

/// Fades from one LOD to another as the camera climbs. It sets "_Alpha" on the shared materials, so all that use them
/// fade along. With two equal LODs it simply shows that one.
class CrossfadeModel final : public ModelBase, public Recycled<CrossfadeModel> {
public:
    static Model Require(int modelTemplateID, Crossfade fade, const Placement& placement);
    /// Brings all fading models to that height. Does nothing while the height stays, or in editor mode.
    static void UpdateAll(float cameraHeight);
    /// The present models fade no more.
    static void Clear();

    ~CrossfadeModel() override;

    void Update(float cameraHeight);

private:
    struct Look {
        PooledObject object;
        std::vector<Ref<Renderer>> renderers;

        void SetAlpha(float alpha) const;
    };

    CrossfadeModel(int modelTemplateID, const Crossfade& fade, const Placement& placement);
    Look AddLook(int modelTemplateID, int lod);
    bool Fades() const { return fade_.newLOD != fade_.curLOD; }

    Crossfade fade_;
    Look new_;
    Look current_;
    Ref<HideLastLOD> hideLastLOD_;
};

}  // namespace Qelt::Map
