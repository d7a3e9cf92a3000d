#pragma once

#include <memory>
#include <optional>
#include <span>
#include <string_view>
#include <vector>

#include "engine/maths/Rect.h"
#include "engine/maths/Vector3.h"
#include "engine/object/Ref.h"
#include "map/file/EditorRecords.h"

class SceneObject;

namespace Qelt::Map {

/// An obstacle with one outline for each `PrefabOutlineType`.
class IObstacle {
public:
    virtual ~IObstacle() = default;

    /// The vertices and bounds do not include this offset.
    Vector3 offset;

    virtual bool IsSimplePolygon(PrefabOutlineType type) const = 0;
    virtual bool IsExtendable() const { return true; }
    virtual std::span<const Vector3> GetOutlineVertices(PrefabOutlineType type) const = 0;
    virtual std::vector<Vector3> GetWorldSpaceOutlineVertices(PrefabOutlineType type) const = 0;
    virtual Ref<SceneObject> gameObject() const = 0;
    virtual Rect GetOutlineBounds(PrefabOutlineType type) const = 0;
};

enum LayerTypeMask : int {
    kNoneLayer = 0,
    kAllLayers = -1,
    kModelLayer = 1,
    kGridModelLayer = 2,
    kRailwayLayer = 4,
    kCollisionLayer = 8
};

struct NavMeshBlock {
    std::vector<Vector3> vertices;
    /// Three vertex indices for each triangle.
    std::vector<int> indices;
};

namespace Utils {

/// An obstacle with the outlines of another obstacle, but with its own offset. The other obstacle must outlive the
/// proxy.
class ObstacleProxy final : public IObstacle {
public:
    ObstacleProxy(const IObstacle& shown, Vector3 at) : obstacle(shown) { offset = at; }

    const IObstacle& obstacle;

    bool IsSimplePolygon(PrefabOutlineType type) const override { return obstacle.IsSimplePolygon(type); }
    std::span<const Vector3> GetOutlineVertices(PrefabOutlineType type) const override {
        return obstacle.GetOutlineVertices(type);
    }
    std::vector<Vector3> GetWorldSpaceOutlineVertices(PrefabOutlineType type) const override {
        return obstacle.GetWorldSpaceOutlineVertices(type);
    }
    Ref<SceneObject> gameObject() const override { return obstacle.gameObject(); }
    Rect GetOutlineBounds(PrefabOutlineType type) const override { return obstacle.GetOutlineBounds(type); }
};

using Obstacles = std::vector<std::unique_ptr<IObstacle>>;

/// Returns the obstacles of the objects in a model layer of the current map. The offset of an obstacle is the object's
/// position. Currently returns nothing, because `ModelTemplate::GetPrefabOutlines` returns nothing.
Obstacles GetModelLayerObstacles(std::string_view name);

// The following three functions return nothing, because the client reads its obstacles and its nav mesh from files.

inline Obstacles GetCollisionLayerObstacles(bool /*isCreateObstacles*/) { return {}; }
inline std::optional<Obstacles> CreateObstacles(int /*typeMask*/, bool /*isCreateObstacles*/, bool /*useLayerOffset*/) {
    return std::nullopt;
}
inline std::vector<NavMeshBlock> CreateNavMesh(int /*typeMask*/, float /*mapWidth*/, float /*mapHeight*/,
                                               int /*xTileCount*/, int /*yTileCount*/, PrefabOutlineType /*type*/,
                                               bool /*walkableArea*/, bool /*useDelaunay*/, float /*radius*/,
                                               float /*minimumAngle*/, float /*maximumArea*/) {
    return {};
}

/// Positions on the block's border are outside.
inline bool IsInBlock(Vector3 pos, int x, int y, float blockSize) {
    const auto isBetween = [blockSize](float value, int block) {
        return value > block * blockSize && value < block * blockSize + blockSize;
    };
    return isBetween(pos.x, x) && isBetween(pos.z, y);
}

}  // namespace Utils

}  // namespace Qelt::Map
