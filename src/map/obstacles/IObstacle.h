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

    /// Where it stands. The vertices and bounds do not include this.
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

namespace Utils {

/// Another's footprints at an offset of its own. The other must outlive it.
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

// The client takes its obstacles and its nav mesh ready-made from files. It gathers none from these layers, whose
// templates have no outlines, and builds no mesh.
inline Obstacles GetModelLayerObstacles(std::string_view /*name*/) { return {}; }
inline Obstacles GetCollisionLayerObstacles(bool /*isCreateObstacles*/) { return {}; }
inline std::optional<Obstacles> CreateObstacles(int /*typeMask*/, bool /*isCreateObstacles*/, bool /*useLayerOffset*/) {
    return std::nullopt;
}
inline std::nullptr_t CreateNavMesh(int /*typeMask*/, float /*mapWidth*/, float /*mapHeight*/, int /*xTileCount*/,
                                    int /*yTileCount*/, PrefabOutlineType /*type*/, bool /*walkableArea*/,
                                    bool /*useDelaunay*/, float /*radius*/, float /*minimumAngle*/,
                                    float /*maximumArea*/) {
    return nullptr;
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
