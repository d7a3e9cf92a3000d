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

/// Something with a footprint of each type.
class IObstacle {
public:
    virtual ~IObstacle() = default;

    /// Where the obstacle stands. The vertices and bounds do not include this.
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

/// One piece of a walkable mesh.
struct NavMeshBlock {
    std::vector<Vector3> vertices;
    /// Three for each triangle.
    std::vector<int> indices;
};

namespace Utils {

/// Another obstacle's footprints at an offset of its own. The other must outlive it.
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

/// The outlines of the templates of the current map's model layer of that name, each at its object's position.
Obstacles GetModelLayerObstacles(std::string_view name);

// The client takes its obstacles and its nav mesh ready-made from files, so these gather and build nothing.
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

/// A block's border lies outside it.
inline bool IsInBlock(Vector3 pos, int x, int y, float blockSize) {
    const auto isBetween = [blockSize](float value, int block) {
        return value > block * blockSize && value < block * blockSize + blockSize;
    };
    return isBetween(pos.x, x) && isBetween(pos.z, y);
}

}  // namespace Utils

}  // namespace Qelt::Map
