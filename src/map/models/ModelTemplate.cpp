/*
 * Decides which prefab shows a kind of object at each LOD, and gives access to the children of a
 * tile. The LODs come from the description or from a search for numbered variants. After a
 * successful search, `prefabPath_` is only the stem, and `GetLODPrefabPath` answers from the list
 * of full paths. The lists of children have their own LOD count.
 */
#include "map/models/ModelTemplate.h"

#include "base/Format.h"
#include "map/file/MapModuleResourceMgr.h"
#include "map/file/Paths.h"
#include "map/kernel/Map.h"
#include "map/kernel/MapDef.h"

namespace Qelt::Map {
namespace {

constexpr int kMaxVariants = 10;

std::string PathOfVariant(std::string_view stem, int number) { return Format("{0}{1}.prefab", stem, number); }

/// Returns "house_lod" for "house_lod0.prefab". Returns nothing unless the name ends with "_lod" and a number.
std::optional<std::string> StemOfVariants(const std::string& path) {
    constexpr std::string_view kMark = MapDef::MAP_PREFAB_LOD_PREFIX;
    const size_t start = path.find(kMark);
    if (start == path.npos) return std::nullopt;
    const std::string ending = Utils::GetPathName(path.substr(start), /*includeExtension=*/false);
    // The number must reach the end of the name: "house_lod0_old.prefab" and "house_lod.prefab"
    // are not variants.
    const bool isNumbered = ending.starts_with(kMark) && ending.size() > kMark.size() &&
                            ending.find_first_not_of("0123456789", kMark.size()) == ending.npos;
    return isNumbered ? std::optional(path.substr(0, start + kMark.size())) : std::nullopt;
}

}  // namespace

const std::string& ChildPrefabTransform::path() const { return modelTemplate->GetLODPrefabPath(0); }

ModelTemplate::ModelTemplate(Description description)
    : BaseObject(description.id, kAddToObjectList),
      preload(description.traits.preload),
      prefabPath_(std::move(description.prefabPath)),
      bounds_(description.bounds),
      isTile_(description.traits.tileModelTemplate),
      generated_(description.traits.generatedPrefab),
      children_(std::move(description.children)) {
    if (!description.lodInfo || Map::Current().isEditorMode()) {
        CheckExistedLODs();
    } else if (!description.lodInfo->existedLODs.empty()) {
        // Info without any LODs is not taken over, so `prefabPath_` then serves every LOD.
        variants_ = std::move(*description.lodInfo);
    }
}

void ModelTemplate::CheckExistedLODs() {
    variants_ = {};
    const std::optional<std::string> stem = StemOfVariants(prefabPath_);
    for (int number = 0; stem && number < kMaxVariants; ++number) {
        if (MapModuleResourceMgr::Exists(PathOfVariant(*stem, number))) variants_.existedLODs.push_back(number);
    }
    // Must come after the search and before the loop below, because `CalculateLODPrefabPath`
    // appends the number to this stem. If no variant was found, the full path stays and the list
    // of paths remains empty.
    if (lodCount() > 0) prefabPath_ = *stem;
    for (int lod = 0; lod < lodCount(); ++lod) variants_.lODPrefabPaths.push_back(CalculateLODPrefabPath(lod));
}

bool ModelTemplate::ExistLOD(int lodLevel) const { return std::ranges::count(existedLODs(), lodLevel) > 0; }

int ModelTemplate::GetNearestLODSmallerThan(int lod) const {
    // Searching from the back finds the largest smaller LOD only because the list is ascending.
    // With LODs 0, 1 and 3, a `lod` of 3 gives 1.
    const auto found = std::find_if(existedLODs().rbegin(), existedLODs().rend(), [lod](int own) { return own < lod; });
    return found == existedLODs().rend() ? -1 : *found;
}

const std::string& ModelTemplate::GetLODPrefabPath(int lodLevel) const {
    if (lodLevel < 0 || lodPrefabPaths().empty()) return prefabPath_;
    // Negative levels are handled above. Converted to `size_t`, they would become huge and select
    // the last entry.
    return lodPrefabPaths()[std::min<size_t>(lodLevel, lodPrefabPaths().size() - 1)];
}

std::string ModelTemplate::CalculateLODPrefabPath(int lodLevel) const {
    if (lodLevel < 0 || lodCount() == 0) return prefabPath_;
    // A gap is filled from the next finer variant: with 0, 1 and 3, LOD 2 uses variant 1. With
    // only 1 and 2, LOD 0 has nothing smaller and uses the first variant, 1.
    const int number = ExistLOD(lodLevel) ? lodLevel : GetNearestLODSmallerThan(lodLevel);
    return PathOfVariant(prefabPath_, number < 0 ? existedLODs().front() : number);
}

void ModelTemplate::ReplacePrefab(std::string newPrefabPath) {
    // The search starts from `prefabPath_`, so the new path must be set first. The bounds and the
    // children stay as they were.
    prefabPath_ = std::move(newPrefabPath);
    CheckExistedLODs();
}

std::span<const ChildPrefabTransform> ModelTemplate::GetChildPrefabTransform(int lod) const {
    if (lod < 0 || lod >= childLODCount()) return {};
    return children_[lod];
}

std::vector<ModelTemplate*> ModelTemplate::GetChildrenModelTemplates(int lod) const {
    std::vector<ModelTemplate*> templates;
    for (const ChildPrefabTransform& child : GetChildPrefabTransform(lod))
        templates.push_back(child.modelTemplate.get());
    return templates;
}

int ModelTemplate::GetChildModelTemplateStartIndex(int lod) const {
    size_t count = 0;
    // With 4, 2 and 1 children in LODs 0 to 2, LOD 2 starts at index 6. A `lod` past the end gives
    // the total, 7.
    for (int below = 0; below < std::min(lod, childLODCount()); ++below) count += children_[below].size();
    return static_cast<int>(count);
}

int ModelTemplate::GetConnectedPrefabIndexInNextLOD(int curLODPrefabIndex, int curLOD, int nextLOD) const {
    if (!isTile_) return -1;
    // The lists of children are set only in the constructor, so the connections are computed once
    // and kept.
    if (!connections_) connections_.emplace().CalculateLODConnections(*this);
    return connections_->GetConnectedPrefabIndexInNextLOD(curLODPrefabIndex, curLOD, nextLOD);
}

}  // namespace Qelt::Map
