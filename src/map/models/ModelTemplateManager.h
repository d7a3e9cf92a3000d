#pragma once

#include "base/OrderedMap.h"
#include "map/models/ModelTemplate.h"

namespace Qelt::Map {

/// The map's templates. They can be found by id, by the path of their LOD 0, and by the objects that use them.
class ModelTemplateManager {
public:
    ModelTemplateManager() = default;
    /// The given templates can be found only by id. If several have the same id, the last one is kept.
    explicit ModelTemplateManager(std::span<const std::shared_ptr<ModelTemplate>> templates);

    const OrderedMap<int, std::shared_ptr<ModelTemplate>>& modelTemplates() const { return byID_; }

    /// Does nothing if there is a template with the same id.
    void AddModelTemplate(const std::shared_ptr<ModelTemplate>& temp);
    ModelTemplate* FindModelTemplate(const std::string& prefabPath) const;
    /// Returns the template for the path, or creates one from the asset. Unless `objectDataID` is 0, registers that
    /// object as a user of the template. Returns null if the asset cannot be loaded.
    ModelTemplate* GetOrCreateModelTemplate(int objectDataID, const std::string& prefabPath,
                                            ModelTemplateTraits traits = {});
    /// Changes the path by which the template is found. Also changes its prefab, unless it is the template of a tile.
    void ReplaceModelTemplatePrefab(const std::string& oldPrefabPath, const std::string& newPrefabPath);

    ModelTemplate* GetEntityModelTemplate(int objectDataID) const;
    void Reserve(size_t objectCount) { byObject_.reserve(objectCount); }
    void ForgetObject(int objectDataID) { byObject_.erase(objectDataID); }
    /// Returns the templates that are used by objects, in the order in which the objects were registered.
    std::vector<ModelTemplate*> GetUsedModelTemplates() const;
    /// Appends the ids of the objects that use the template, in the order in which the objects were registered.
    void FindReference(int modelTemplateID, std::vector<int>& referencedObjectIDs) const;

    void OnDestroy();

private:
    struct Use {
        ModelTemplate* modelTemplate;
        /// Increases with each new entry. `UsesInOrder` sorts by this number.
        uint64_t rank;
    };

    ModelTemplate* Create(const std::string& prefabPath, ModelTemplateTraits traits);
    std::vector<std::pair<int, Use>> UsesInOrder() const;

    /// Owns the templates of `byPath_` and `byObject_`.
    OrderedMap<int, std::shared_ptr<ModelTemplate>> byID_;
    std::unordered_map<std::string, ModelTemplate*> byPath_;
    std::unordered_map<int, Use> byObject_;
    uint64_t useCount_ = 0;
};

}  // namespace Qelt::Map
