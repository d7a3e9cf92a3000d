#pragma once

#include <optional>
#include <span>
#include <string>
#include <vector>

#include "engine/maths/Quaternion.h"
#include "engine/maths/Rect.h"
#include "map/kernel/BaseObject.h"
#include "map/models/TileModelTemplateLODConnectionManager.h"

namespace Qelt::Map {

class IObstacle;
class ModelTemplate;

enum class TileObjectType {
    NoneScaleDecorationObject,
    /// Keeps its size on the screen.
    ScaleDecorationObject,
    StaticObject,
    /// Switches in the very frame in which its tile's LOD changes.
    ExpectChangeLODInCurrentFrame
};

/// One child of a tile, placed from the tile's lowest corner.
struct ChildPrefabTransform {
    std::shared_ptr<ModelTemplate> modelTemplate;
    Vector3 position;
    Vector3 scaling = Vector3::One();
    Quaternion rotation;
    Rect localBoundsInPrefab;
    TileObjectType objectType = TileObjectType::StaticObject;

    const std::string& path() const;
    /// Decorations give way to units.
    bool IsDecoration() const { return objectType <= TileObjectType::ScaleDecorationObject; }
};

struct ModelTemplateLODInfo {
    /// The numbers of the variants, rising.
    std::vector<int> existedLODs;
    /// By LOD.
    std::vector<std::string> lODPrefabPaths;
};

struct ModelTemplateTraits {
    bool tileModelTemplate = false;
    bool generatedPrefab = false;
    bool preload = false;
};

/// One kind of thing on the map: what shows it at each LOD, the ground that it covers, and for a tile the children that
/// it plants. The variants of "house_lod0.prefab" are "house_lod1.prefab" and so on, up to 9.
class ModelTemplate final : public BaseObject {
public:
    struct Description {
        int id = 0;
        std::string prefabPath;
        Rect bounds;
        ModelTemplateTraits traits;
        /// Without a value, and in editor mode, the variants are looked for among the assets.
        std::optional<ModelTemplateLODInfo> lodInfo;
        /// By LOD.
        std::vector<std::vector<ChildPrefabTransform>> children;
    };

    explicit ModelTemplate(Description description);

    bool preload;

    const Rect& bounds() const { return bounds_; }
    bool isTileModelTemplate() const { return isTile_; }
    bool generated() const { return generated_; }
    bool isValid() const { return true; }
    /// Obstacles are the file's, not a template's.
    std::span<const IObstacle* const> GetPrefabOutlines() const { return {}; }

    /// The number of variants, which may be 0.
    int lodCount() const { return static_cast<int>(variants_.existedLODs.size()); }
    const std::vector<int>& existedLODs() const { return variants_.existedLODs; }
    const std::vector<std::string>& lodPrefabPaths() const { return variants_.lODPrefabPaths; }
    bool ExistLOD(int lodLevel) const;
    /// -1 if there is no smaller LOD.
    int GetNearestLODSmallerThan(int lod) const;
    /// There is one path for each variant, so of variants with gaps the last ones are never reached.
    const std::string& GetLODPrefabPath(int lodLevel) const;
    std::string CalculateLODPrefabPath(int lodLevel) const;
    void ReplacePrefab(std::string newPrefabPath);

    /// The number of lists of children, whether or not the tile has variants.
    int childLODCount() const { return static_cast<int>(children_.size()); }
    const auto& childrenPrefabInfo() const { return children_; }
    /// Empty for a LOD without a list.
    std::span<const ChildPrefabTransform> GetChildPrefabTransform(int lod) const;
    std::vector<ModelTemplate*> GetChildrenModelTemplates(int lod) const;
    /// The number of children in all LODs below this one.
    int GetChildModelTemplateStartIndex(int lod) const;
    int GetChildModelTemplateCount() const { return GetChildModelTemplateStartIndex(childLODCount()); }
    /// The child of a neighbouring LOD that stands at the same place, or -1.
    int GetConnectedPrefabIndexInNextLOD(int curLODPrefabIndex, int curLOD, int nextLOD) const;
    /// An editor would read the children from the asset here. They come with the file.
    void CalculateChildObjectInfo() {}

private:
    void CheckExistedLODs();

    /// Once variants are found, only the stem of the path, up to "_lod".
    std::string prefabPath_;
    Rect bounds_;
    bool isTile_;
    bool generated_;
    ModelTemplateLODInfo variants_;
    std::vector<std::vector<ChildPrefabTransform>> children_;
    /// Made at the first question, as that compares all children of two LODs and few ever ask.
    mutable std::optional<TileModelTemplateLODConnectionManager> connections_;
};

}  // namespace Qelt::Map
