#pragma once

#include "map/models/Models.h"

class Renderer;

namespace Qelt::Map {

/// Marks a part of a model. `CrossfadeModel` hides this part when the model has completely replaced the previous LOD.
class HideLastLOD final : public Component {};

struct Crossfade {
    int curLOD = 0;
    int newLOD = 0;
    /// The camera height at which the fade begins.
    float lowerHeight = 0;
    /// The camera height at which only the new LOD is visible.
    float upperHeight = 0;
    /// If true, `curLOD` fades out while `newLOD` fades in. If false, only `newLOD` is visible.
    bool keepOldLOD = false;
};

/// Fades from one LOD to another as the camera rises. Sets "_Alpha" on the shared materials, so other objects with
/// these materials fade too. If both LODs are equal, shows that LOD without a fade.
class CrossfadeModel final : public ModelBase, public Recycled<CrossfadeModel> {
public:
    static Model Require(int modelTemplateID, Crossfade fade, const Placement& placement);
    /// Updates all fading models. Does nothing in editor mode, or if the height is the same as in the last update.
    static void UpdateAll(float cameraHeight);
    /// Stops updating the existing models.
    static void Clear();

    ~CrossfadeModel() override;

    void Update(float cameraHeight);

private:
    struct ShownLOD {
        PooledObject object;
        std::vector<Ref<Renderer>> renderers;

        void SetAlpha(float alpha) const;
    };

    CrossfadeModel(int modelTemplateID, const Crossfade& fade, const Placement& placement);
    ShownLOD AddLOD(int modelTemplateID, int lod);
    bool Fades() const { return fade_.newLOD != fade_.curLOD; }

    Crossfade fade_;
    ShownLOD new_;
    ShownLOD current_;
    Ref<HideLastLOD> hideLastLOD_;
};

}  // namespace Qelt::Map
