// Functions of `Map` for the model templates.

#include <algorithm>
#include <functional>
#include <unordered_set>

#include "base/Strings.h"
#include "core/log/D.h"
#include "engine/scene/Templates.h"
#include "map/file/MapModuleResourceMgr.h"
#include "map/file/PlivetData.h"
#include "map/geometry/Boxes.h"
#include "map/kernel/Map.h"
#include "map/kernel/MapDef.h"
#include "map/layers/MapLayerBase.h"

namespace Qelt::Map {
namespace {

/// Larger than a tile, because mountains are visible from far outside their tile.
constexpr Rect kMountainBounds{-180, -180, 360, 360};
/// These bounds are outside every viewport.
constexpr Rect kNeverShownBounds{-10000, -10000, 0, 0};

/// Templates by path, shared by all tiles of a file.
using ChildTemplates = std::unordered_map<std::string, std::shared_ptr<ModelTemplate>>;

// Tags are compared exactly, including case. An unknown or empty tag gives a static object.
TileObjectType GetTileObjectType(std::string_view tag) {
    if (tag == MapDef::MAP_DECORATION_OBJECT) return TileObjectType::NoneScaleDecorationObject;
    if (tag == MapDef::MAP_DECORATION_SCALE_OBJECT) return TileObjectType::ScaleDecorationObject;
    if (tag == MapDef::MAP_CHANGE_LOD_OBJECT) return TileObjectType::ExpectChangeLODInCurrentFrame;
    return TileObjectType::StaticObject;
}

// Ignores case and accepts two spellings, because the decision rests on the asset path alone. A
// match in a folder name counts too.
bool IsMountain(std::string_view path) {
    const std::string lowered = Strings::ToLower(path);
    return Strings::Contains(lowered, "mountain") || Strings::Contains(lowered, "moutain");
}

// Builds the children of a tile for one LOD. The record holds parallel lists, and the path list
// sets the count, so `at` throws if another list is shorter. For example, a child at x 50 whose
// bounds begin at x 30 in the tile gets a new template whose bounds begin at x -20.
std::vector<ChildPrefabTransform> CreateTileChildren(const config::ModelTemplateChildrenPrefabInfo& lod,
                                                     ChildTemplates& known) {
    std::vector<ChildPrefabTransform> children;
    for (size_t index = 0; index < lod.childrenPrefabPaths.size(); ++index) {
        const std::string& path = lod.childrenPrefabPaths[index];
        const std::string& tag = lod.childrenPrefabTags.at(index);
        const Rect& bounds = lod.childrenPrefabBounds.at(index);
        const Vector3 position = lod.childrenPrefabPosition.at(index);
        // Refers to the slot in the map, so assigning `shown` below also stores the template for
        // later children with the same path. The search goes from this map to the templates
        // already added, and only then creates a new one.
        std::shared_ptr<ModelTemplate>& shown = known[path];
        if (!shown) {
            ModelTemplate* const added = Map::Current().FindModelTemplate(path);
            // The bounds of a child are relative to the tile. The bounds of a template are relative to the object.
            const Rect ownBounds = Rect::FromMinSize(bounds.Min() - position.XZ(), bounds.Size());
            shown = added ? Share(*added)
                          : BaseObject::Create<ModelTemplate>(
                                ModelTemplate::Description{Map::Current().nextCustomObjectID(), path, ownBounds});
        }

        ChildPrefabTransform child{.modelTemplate = shown,
                                   .position = position,
                                   .scaling = lod.childrenPrefabScaling.at(index),
                                   .rotation = lod.childrenPrefabRotation.at(index),
                                   .localBoundsInPrefab = bounds,
                                   .objectType = GetTileObjectType(tag)};
        // Overrides the type that the tag gave. This must come before the camera collider check,
        // so that a collider with a mountain path still ends up with the bounds that are never
        // shown.
        if (IsMountain(path)) {
            child.objectType = TileObjectType::ExpectChangeLODInCurrentFrame;
            child.localBoundsInPrefab = kMountainBounds;
        }
        if (tag == MapDef::CAMERA_COLLIDER_TAG) child.localBoundsInPrefab = kNeverShownBounds;
        children.push_back(std::move(child));
    }
    return children;
}

}  // namespace

// Keeps one `childTemplates` for the whole file, so that equal paths in different tiles and LODs
// share a template and use up only one custom id.
void Map::LoadModelTemplates(const PlivetData& editorData) {
    ChildTemplates childTemplates;
    int invalidCount = 0;
    const auto& stored = editorData.modelTemplates.modelTemplates;
    // Sorts references and leaves the file's records in place. The sort is stable, so if two
    // records of the same kind have the same path, the earlier one is added and `AddModelTemplate`
    // refuses the later one.
    std::vector<std::reference_wrapper<const config::ModelTemplate>> records(stored.begin(), stored.end());
    // Load the tiles last, because their children use the other templates of the file.
    std::ranges::stable_sort(records, {}, &config::ModelTemplate::isTileModelTemplate);
    for (const config::ModelTemplate& record : records) {
        if (!record.HasOnlyFiniteNumbers()) {
            ++invalidCount;
            continue;
        }
        ModelTemplate::Description description{record.id, record.prefabPath, Utils::BoundsToRect(record.bounds)};
        description.traits = {.tileModelTemplate = record.isTileModelTemplate, .preload = record.preload};
        if (record.lodInfo) description.lodInfo = {record.lodInfo->existedLODs, record.lodInfo->lodPrefabPaths};
        // Adds one list of children per stored LOD, in the same order, because
        // `GetChildPrefabTransform` is later asked by LOD index.
        for (const auto& lod : record.childrenPrefabs)
            description.children.push_back(CreateTileChildren(lod, childTemplates));
        AddModelTemplate(std::move(description));
    }
    if (invalidCount > 0)
        D::Error("{0} model templates of the map are left out: they have numbers that are not finite", invalidCount);
}

// Returns null if the path already has a template, and leaves that template unchanged. An id of 0
// means that the caller has none, so the template gets a new custom id. The map's data shares
// ownership, so callers must not delete the result.
ModelTemplate* Map::AddModelTemplate(ModelTemplate::Description description) {
    if (FindModelTemplate(description.prefabPath)) return nullptr;
    if (description.id == 0) description.id = nextCustomObjectID();
    const auto added = BaseObject::Create<ModelTemplate>(std::move(description));
    data().AddModelTemplate(added);
    return added.get();
}

ModelTemplate* Map::FindModelTemplate(const std::string& prefabPath) const {
    return data().modelTemplateManager().FindModelTemplate(prefabPath);
}

ModelTemplate* Map::GetOrCreateModelTemplate(int objectDataID, const std::string& prefabPath,
                                             ModelTemplateTraits traits) {
    return data().GetOrCreateModelTemplate(objectDataID, prefabPath, traits);
}

ModelTemplate* Map::GetEntityModelTemplate(int objectDataID) const {
    return data().GetEntityModelTemplate(objectDataID);
}

// Changes the path first, so that the reloaded views pick up the new prefab. The pool is cleared
// last, so that it also drops objects of the old prefab that were returned to it during the
// reload.
void Map::ReplaceModelTemplatePrefab(const std::string& oldPrefabPath, const std::string& newPrefabPath) {
    if (oldPrefabPath == newPrefabPath) return;
    // Copy the path, because `oldPrefabPath` may refer to the path in the template, which changes below.
    const std::string oldPath = oldPrefabPath;
    data().ReplaceModelTemplatePrefab(oldPath, newPrefabPath);
    ForEachLayer([](MapLayerBase& layer) { layer.GetLayerView().ReloadVisibleViews(); });
    view().ClearCachedGameObjects(oldPath);
}

bool Map::HasCachedObject(const std::string& prefabPath) const {
    return view().reusableGameObjectPool().HasCache(prefabPath);
}

// Loads the prefabs of the templates marked for preloading. With `instantiate`, it also puts a
// copy of each loaded prefab into the pool, under the same path by which the pool is later asked.
void Map::PreloadUsedPrefabs(bool instantiate) {
    const auto preload = [&](const std::string& path) {
        const Ref<SceneObject> prefab = path.empty() ? nullptr : MapModuleResourceMgr::LoadPrefab(path);
        if (prefab && instantiate) view().reusableGameObjectPool().Release(path, Templates::Copy(*prefab));
        return static_cast<bool>(prefab);
    };
    // Children are often shared between tiles and LODs. This set makes sure that each child path
    // is tried once, and so adds at most one copy to the pool.
    std::unordered_set<std::string> childPaths;
    for (const auto& [id, modelTemplate] : data().modelTemplates()) {
        if (!modelTemplate->preload) continue;
        // A template may have more LODs of children than of its own prefab: with counts 1 and 3,
        // the loop visits LODs 0, 1 and 2. The 1 makes sure that LOD 0 is visited even if both
        // counts are 0.
        for (int lod = 0; lod < std::max({modelTemplate->lodCount(), modelTemplate->childLODCount(), 1}); ++lod) {
            // If the template's own prefab is missing at this LOD, its children at this LOD are
            // skipped as well.
            if (!preload(modelTemplate->GetLODPrefabPath(lod))) continue;
            for (const ChildPrefabTransform& child : modelTemplate->GetChildPrefabTransform(lod)) {
                if (childPaths.insert(child.path()).second) preload(child.path());
            }
        }
    }
}

}  // namespace Qelt::Map
