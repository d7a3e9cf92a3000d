#pragma once

#include "base/OrderedMap.h"
#include "map/models/ModelTemplate.h"

namespace Qelt::Map {

/// A map's templates by id, by the path of their LOD 0, and by the objects that use them.
class ModelTemplateManager {
public:
    ModelTemplateManager() = default;
    /// The templates are found by id alone, and the last of an id stays.
    explicit ModelTemplateManager(std::span<const std::shared_ptr<ModelTemplate>> templates);

    const OrderedMap<int, std::shared_ptr<ModelTemplate>>& modelTemplates() const { return byID_; }

    /// The first template of an id stays.
    void AddModelTemplate(const std::shared_ptr<ModelTemplate>& temp);
    ModelTemplate* FindModelTemplate(const std::string& prefabPath) const;
    /// Makes a template from the asset if the path has none, and notes it as that object's unless the id is 0. Null for
    /// a path that does not load.
    ModelTemplate* GetOrCreateModelTemplate(int objectDataID, const std::string& prefabPath,
                                            ModelTemplateTraits traits = {});
    /// A tile keeps showing what it did, and is only found under the new path.
    void ReplaceModelTemplatePrefab(const std::string& oldPrefabPath, const std::string& newPrefabPath);

    ModelTemplate* GetEntityModelTemplate(int objectDataID) const;
    void Reserve(size_t objectCount) { byObject_.reserve(objectCount); }
    void ForgetObject(int objectDataID) { byObject_.erase(objectDataID); }
    /// The templates that objects use, each once, in the order of their first use.
    std::vector<ModelTemplate*> GetUsedModelTemplates() const;
    /// Appends the objects that use the template, in the order in which they first did.
    void FindReference(int modelTemplateID, std::vector<int>& referencedObjectIDs) const;

    void OnDestroy();

private:
    struct Use {
        ModelTemplate* modelTemplate;
        /// Rises from use to use. An ordered table would double the cost of a hundred thousand objects.
        uint64_t rank;
    };

    ModelTemplate* Create(const std::string& prefabPath, ModelTemplateTraits traits);
    std::vector<std::pair<int, Use>> UsesInOrder() const;

    /// Owns the templates that `byPath_` and `byObject_` point at.
    OrderedMap<int, std::shared_ptr<ModelTemplate>> byID_;
    std::unordered_map<std::string, ModelTemplate*> byPath_;
    std::unordered_map<int, Use> byObject_;
    uint64_t useCount_ = 0;
};

}  // namespace Qelt::Map
