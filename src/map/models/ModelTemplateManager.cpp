/*
 * Keeps the map's templates and creates missing ones from prefabs on demand. `byID_` holds the
 * templates, while `byPath_` and `byObject_` point to them by prefab path and by the object that
 * uses them. `OnDestroy` must therefore clear all of these together.
 */
#include "map/models/ModelTemplateManager.h"

#include "map/file/MapModuleResourceMgr.h"
#include "map/kernel/Map.h"
#include "map/models/GameObjectBoundsCalculator.h"

namespace Qelt::Map {

ModelTemplateManager::ModelTemplateManager(std::span<const std::shared_ptr<ModelTemplate>> templates) {
    // These templates are entered by id only, so `FindModelTemplate` does not find them by path.
    for (const auto& temp : templates) byID_[temp->id()] = temp;
}

void ModelTemplateManager::AddModelTemplate(const std::shared_ptr<ModelTemplate>& temp) {
    // If the id is refused, the path is not entered either, so that `byPath_` does not point to a
    // template that `byID_` does not hold.
    if (!byID_.Add(temp->id(), temp)) return;
    if (const std::string& path = temp->GetLODPrefabPath(0); !path.empty()) byPath_[path] = temp.get();
}

ModelTemplate* ModelTemplateManager::FindModelTemplate(const std::string& prefabPath) const {
    const auto found = byPath_.find(prefabPath);
    return found == byPath_.end() || prefabPath.empty() ? nullptr : found->second;
}

ModelTemplate* ModelTemplateManager::GetOrCreateModelTemplate(int objectDataID, const std::string& prefabPath,
                                                              ModelTemplateTraits traits) {
    if (prefabPath.empty()) return nullptr;
    ModelTemplate* found = FindModelTemplate(prefabPath);
    if (!found) found = Create(prefabPath, traits);
    if (found && objectDataID != 0) {
        // An object that is already known keeps its rank and only changes its template. The count
        // rises even then, which leaves gaps in the ranks, but only their order matters.
        byObject_.try_emplace(objectDataID, Use{found, useCount_++}).first->second.modelTemplate = found;
    }
    return found;
}

ModelTemplate* ModelTemplateManager::Create(const std::string& prefabPath, ModelTemplateTraits traits) {
    const Ref<SceneObject> prefab = MapModuleResourceMgr::LoadPrefab(prefabPath);
    if (!prefab) return nullptr;
    int id = Map::Current().nextCustomObjectID();
    // Templates from the map file may already have this id.
    while (byID_.Contains(id)) id = Map::Current().nextCustomObjectID();

    const Rect bounds = GameObjectBoundsCalculator::CalculateRect(prefab, /*resetTransform=*/true);
    // The description has no LOD info, so the constructor searches the assets for variants.
    const auto created = BaseObject::Create<ModelTemplate>(ModelTemplate::Description{id, prefabPath, bounds, traits});
    byID_.Add(id, created);
    // Entered under the requested path, which may differ from the path of LOD 0. A request for
    // "house_lod1.prefab" must find this template again even if "house_lod0.prefab" exists.
    return byPath_[prefabPath] = created.get();
}

void ModelTemplateManager::ReplaceModelTemplatePrefab(const std::string& oldPrefabPath,
                                                      const std::string& newPrefabPath) {
    ModelTemplate* const replaced = FindModelTemplate(oldPrefabPath);
    if (!replaced) return;
    // Erasing comes first, because if both paths are equal, the reverse order would remove the new
    // entry.
    byPath_.erase(oldPrefabPath);
    byPath_[newPrefabPath] = replaced;
    // A tile is found under the new path but keeps its own prefab paths.
    if (!replaced->isTileModelTemplate()) replaced->ReplacePrefab(newPrefabPath);
}

ModelTemplate* ModelTemplateManager::GetEntityModelTemplate(int objectDataID) const {
    const auto found = byObject_.find(objectDataID);
    return found == byObject_.end() ? nullptr : found->second.modelTemplate;
}

std::vector<ModelTemplate*> ModelTemplateManager::GetUsedModelTemplates() const {
    std::vector<ModelTemplate*> used;
    for (const auto& [object, use] : UsesInOrder()) {
        // Each template appears once, at the place of the earliest-ranked object that uses it.
        if (std::ranges::find(used, use.modelTemplate) == used.end()) used.push_back(use.modelTemplate);
    }
    return used;
}

void ModelTemplateManager::FindReference(int modelTemplateID, std::vector<int>& referencedObjectIDs) const {
    for (const auto& [object, use] : UsesInOrder()) {
        // Appends to the caller's list without clearing it.
        if (use.modelTemplate->id() == modelTemplateID) referencedObjectIDs.push_back(object);
    }
}

std::vector<std::pair<int, ModelTemplateManager::Use>> ModelTemplateManager::UsesInOrder() const {
    std::vector<std::pair<int, Use>> uses(byObject_.begin(), byObject_.end());
    // Each new entry takes a fresh number from `useCount_`, so the ranks have no ties and the
    // order is the same each time.
    std::ranges::sort(uses, {}, [](const auto& entry) { return entry.second.rank; });
    return uses;
}

void ModelTemplateManager::OnDestroy() {
    // The map's objects must be destroyed while `byID_` still lists them.
    for (const auto& [id, modelTemplate] : byID_) Map::Current().DestroyObject(modelTemplate.get());
    *this = {};
}

}  // namespace Qelt::Map
