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
    /// Changes its LOD in the same frame as the layer.
    ExpectChangeLODInCurrentFrame
};

/// A child of a tile. The position and the bounds are relative to the tile's corner with the least x and z.
struct ChildPrefabTransform {
    std::shared_ptr<ModelTemplate> modelTemplate;
    Vector3 position;
    Vector3 scaling = Vector3::One();
    Quaternion rotation;
    Rect localBoundsInPrefab;
    TileObjectType objectType = TileObjectType::StaticObject;

    const std::string& path() const;
    /// Decorations are hidden under NPCs.
    bool IsDecoration() const { return objectType <= TileObjectType::ScaleDecorationObject; }
};

struct ModelTemplateLODInfo {
    /// The LODs that have their own prefab, in ascending order.
    std::vector<int> existedLODs;
    /// Indexed by LOD.
    std::vector<std::string> lODPrefabPaths;
};

struct ModelTemplateTraits {
    bool tileModelTemplate = false;
    bool generatedPrefab = false;
    bool preload = false;
};

/// A kind of object on the map: its prefab for each LOD, its bounds on the ground, and, for a tile, its children. The
/// variants of "house_lod0.prefab" are "house_lod1.prefab" and so on, up to 9.
class ModelTemplate final : public BaseObject {
public:
    struct Description {
        int id = 0;
        std::string prefabPath;
        Rect bounds;
        ModelTemplateTraits traits;
        /// If this value is missing, the constructor searches the assets for variants. In editor mode, the constructor
        /// ignores this value and always searches.
        std::optional<ModelTemplateLODInfo> lodInfo;
        /// Indexed by LOD.
        std::vector<std::vector<ChildPrefabTransform>> children;
    };

    explicit ModelTemplate(Description description);

    bool preload;

    const Rect& bounds() const { return bounds_; }
    bool isTileModelTemplate() const { return isTile_; }
    bool generated() const { return generated_; }
    bool isValid() const { return true; }
    /// Returns nothing, because the client gets its obstacles from the map file.
    std::span<const IObstacle* const> GetPrefabOutlines() const { return {}; }

    /// The number of LODs that have their own prefab.
    int lodCount() const { return static_cast<int>(variants_.existedLODs.size()); }
    const std::vector<int>& existedLODs() const { return variants_.existedLODs; }
    const std::vector<std::string>& lodPrefabPaths() const { return variants_.lODPrefabPaths; }
    bool ExistLOD(int lodLevel) const;
    /// Returns -1 if there is no smaller LOD.
    int GetNearestLODSmallerThan(int lod) const;
    /// If `lodLevel` is too high, returns the last entry of `lodPrefabPaths`. If `CheckExistedLODs` has found only the
    /// variants 0 and 2, the list ends at LOD 1, so variant 2 is never returned.
    const std::string& GetLODPrefabPath(int lodLevel) const;
    std::string CalculateLODPrefabPath(int lodLevel) const;
    void ReplacePrefab(std::string newPrefabPath);

    /// The number of LODs that have a list of children. May differ from `lodCount`.
    int childLODCount() const { return static_cast<int>(children_.size()); }
    const auto& childrenPrefabInfo() const { return children_; }
    /// Returns nothing if the LOD has no list of children.
    std::span<const ChildPrefabTransform> GetChildPrefabTransform(int lod) const;
    std::vector<ModelTemplate*> GetChildrenModelTemplates(int lod) const;
    /// The number of children in all LODs below `lod`.
    int GetChildModelTemplateStartIndex(int lod) const;
    int GetChildModelTemplateCount() const { return GetChildModelTemplateStartIndex(childLODCount()); }
    /// Returns the index of a child at the same position in `nextLOD`. Returns -1 if there is none, or if the LODs are
    /// not neighbours.
    int GetConnectedPrefabIndexInNextLOD(int curLODPrefabIndex, int curLOD, int nextLOD) const;
    /// Does nothing, because only an editor reads the children from the prefab.
    void CalculateChildObjectInfo() {}

private:
    void CheckExistedLODs();

    /// If the search of the assets has found variants, this is only the path up to and including "_lod".
    std::string prefabPath_;
    Rect bounds_;
    bool isTile_;
    bool generated_;
    ModelTemplateLODInfo variants_;
    std::vector<std::vector<ChildPrefabTransform>> children_;
    /// Created when first needed, because comparing the children of all LODs takes time.
    mutable std::optional<TileModelTemplateLODConnectionManager> connections_;
};

}  // namespace Qelt::Map
