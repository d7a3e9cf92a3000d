/*
 * Gives map objects their models by looking up what to show through the current map and wrapping
 * the fetched scene object. An unknown template yields a model without a scene object, not a null
 * model. Pooled objects go back through their handle, while pictures must be released to the
 * manager that supplied them.
 */
#include "map/models/Models.h"

#include "map/kernel/Map.h"
#include "map/kernel/SceneUtils.h"
#include "map/models/ModelLODGroup.h"
#include "map/quads/ModelTemplateRenderToTextureGameObjectManager.h"

namespace Qelt::Map {

void ModelBase::SetActive(bool active) {
    if (object_) object_->SetActive(active);
}

void ModelBase::SetGameObjectLayer(int layer) {
    // Compares only the root's layer, which spares the walk through all descendants on repeated
    // calls.
    if (layer != 0 && object_ && object_->Layer() != layer) Utils::SetLayerRecursively(gameObject(), layer);
}

PooledObject ModelBase::RequireObject(int modelTemplateID, int lod, const Placement& placement) {
    const Map& map = Map::Current();
    const auto* shown = map.FindObject<ModelTemplate>(modelTemplateID);
    if (!shown) return {};
    return map.view().reusableGameObjectPool().Require(shown->GetLODPrefabPath(lod), placement);
}

Model ReusableModel::Require(int modelTemplateID, int lod, const Placement& placement) {
    return Model(new ReusableModel(placement, RequireObject(modelTemplateID, lod, placement)));
}

Model GroupLODModel::Require(int modelTemplateID, int lod, const ModelLODGroup* group, bool isLeader,
                             const Placement& placement) {
    // If a combined group is at LOD 2, a member asked for LOD 2 stays empty, but one asked for LOD
    // 1 gets its own prefab.
    const bool isShownByLeader = group && group->combineModels && group->lod == lod && !isLeader;
    return Model(new GroupLODModel(placement,
                                   isShownByLeader ? PooledObject() : RequireObject(modelTemplateID, lod, placement)));
}

Model RenderTextureModel::Require(int modelTemplateID, const Placement& placement) {
    auto& quads = Map::Current().view().modelTemplateRenderToTextureGameObjectManager();
    return Model(new RenderTextureModel(modelTemplateID, placement, quads.Require(modelTemplateID, placement)));
}

RenderTextureModel::~RenderTextureModel() {
    // Detaching empties the handle, so the base destructor does not return the quad a second time.
    const Ref<SceneObject> quad = DetachObject();
    if (!quad) return;
    Map::Current().view().modelTemplateRenderToTextureGameObjectManager().Release(modelTemplateID_, *quad);
}

}  // namespace Qelt::Map
