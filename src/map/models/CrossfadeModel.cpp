/*
 * Blends a map model from one LOD to another by the height of the camera. `Require` builds the
 * model on a pooled dummy object, and the constructor hangs the LOD objects under it, adds a
 * fading model to one shared list and sets its first alpha. From then on, `UpdateAll` passes new
 * camera heights to the listed models, until the destructor or `Clear` takes them off the list. A
 * model whose two LODs are equal is not listed.
 */
#include "map/models/CrossfadeModel.h"

#include "engine/graphics/Renderer.h"
#include "engine/graphics/assets/Material.h"
#include "map/geometry/Tolerance.h"
#include "map/kernel/Map.h"
#include "map/kernel/MapDef.h"

namespace Qelt::Map {
namespace {

struct Fading {
    std::vector<CrossfadeModel*> models;
    float lastCameraHeight = 0;
};
Immortal<Fading> gFading;

}  // namespace

REGISTER_TYPE(HideLastLOD);

Model CrossfadeModel::Require(int modelTemplateID, Crossfade fade, const Placement& placement) {
    // The constructor compares the LODs after this step, so a `curLOD` of -1 and a `newLOD` of 0
    // give a model without a fade.
    fade.curLOD = std::max(fade.curLOD, 0);
    return Model(new CrossfadeModel(modelTemplateID, fade, placement));
}

CrossfadeModel::CrossfadeModel(int modelTemplateID, const Crossfade& fade, const Placement& placement)
    : ModelBase(placement,
                Map::Current().view().reusableGameObjectPool().Require(MapDef::DUMMY_OBJECT_NAME, placement)),
      fade_(fade) {
    if (Fades()) new_ = AddLOD(modelTemplateID, fade.newLOD);
    // Without a fade, `new_` stays empty and `current_` holds the only LOD. In a fade without
    // `keepOldLOD`, `current_` stays empty and setting its alpha has no effect.
    if (fade.keepOldLOD || !Fades()) current_ = AddLOD(modelTemplateID, fade.curLOD);
    if (!Fades()) return;

    if (new_.object) hideLastLOD_ = new_.object->GetComponentBelow<HideLastLOD>(Among::Active);
    gFading->models.push_back(this);
    // Set the alpha now, because `UpdateAll` does nothing until the camera's height changes.
    if (!Map::Current().isEditorMode()) Update(Map::Current().GetCameraHeight());
}

CrossfadeModel::~CrossfadeModel() {
    if (Fades()) std::erase(gFading->models, this);
    // Activate the part again for the next user of the pooled object.
    if (hideLastLOD_) hideLastLOD_->Owner().SetActive(true);
}

CrossfadeModel::ShownLOD CrossfadeModel::AddLOD(int modelTemplateID, int lod) {
    ShownLOD shown{RequireObject(modelTemplateID, lod, {})};
    if (shown.object) {
        // The renderers are collected once, so later alpha changes reach only those found here.
        shown.renderers = shown.object->GetComponentsBelow<Renderer>(Among::Active);
        shown.object->SetParent(gameObject());
    }
    return shown;
}

void CrossfadeModel::Update(float cameraHeight) {
    if (!Fades()) return;
    const float band = fade_.upperHeight - fade_.lowerHeight;
    // In a band from 100 to 300, a camera at 150 gives 0.25, so the old LOD gets alpha 0.75 and
    // the new one 0.25. A band without height would divide by zero, so there the progress jumps
    // from 0 to 1.
    const float progress =
        band != 0 ? Maths::Clamp01((cameraHeight - fade_.lowerHeight) / band) : cameraHeight >= fade_.upperHeight;
    current_.SetAlpha(1 - progress);
    new_.SetAlpha(progress);
    // Must be the last step, because a component of this part may destroy the model.
    if (hideLastLOD_) hideLastLOD_->Owner().SetActive(progress < 1);
}

void CrossfadeModel::ShownLOD::SetAlpha(float alpha) const {
    for (const Ref<Renderer>& renderer : renderers) {
        if (renderer && renderer->SharedMaterial()) renderer->SharedMaterial()->SetFloat("_Alpha", alpha);
    }
}

void CrossfadeModel::UpdateAll(float cameraHeight) {
    Fading& fading = *gFading;
    if (Map::Current().isEditorMode() || Utils::Approximately(cameraHeight, fading.lastCameraHeight)) return;
    fading.lastCameraHeight = cameraHeight;
    // Iterate backwards, because a component may remove models during the loop.
    for (size_t index = fading.models.size(); index-- > 0;) {
        // One update may remove several models, so `index` can lie past the new end.
        if (index < fading.models.size()) fading.models[index]->Update(cameraHeight);
    }
}

void CrossfadeModel::Clear() { gFading->models.clear(); }

}  // namespace Qelt::Map
