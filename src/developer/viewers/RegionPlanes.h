#pragma once

#include <map>

#include "engine/graphics/assets/Mesh.h"
#include "engine/maths/Color.h"
#include "engine/scene/SceneObject.h"
#include "map/geometry/Rect2D.h"

class WorldText;

namespace Qelt::Map {

/// What the viewers of regions are made of: tinted rectangles that are drawn over the whole map. It owns their root,
/// their mesh and their materials, which end with it.
class RegionPlanes {
public:
    /// How many regions of that size cover the area. Nothing for a size that is not above 0, which is logged.
    static std::optional<Vector2Int> CountRegions(Vector2 area, Vector2 regionSize);
    /// Each region is a scene object, so there is a limit. Too many are logged.
    static bool MayShow(Vector2Int regions);

    RegionPlanes(std::string rootName, std::string_view shaderName, Vector2 regionSize);
    RegionPlanes(const RegionPlanes&) = delete;
    ~RegionPlanes();

    Ref<SceneObject> root() const { return root_; }
    void SetVisible(bool visible);
    bool visible() const { return root_ && root_->IsActiveItself(); }

    Vector3 CenterOf(int x, int y, float height) const;
    /// Planes of one shade share a material, which has the colour given with the first of them.
    void Add(int x, int y, Vector3 position, int shade, Color color);

private:
    struct Shade {
        Ref<Material> material;
        /// Planes do not overlap, so those of one material may be drawn together, in one call.
        int sortingOrder = 0;
    };

    Ref<SceneObject> root_;
    Ref<Shader> shader_;
    Vector2 regionSize_;
    Ref<Mesh> quad_;
    std::map<int, Shade> shades_;
};

/// A new object with a text that floats above a place, faces the map's camera and is drawn over the planes.
Ref<WorldText> CreateRegionLabel(std::string name, std::string text, Vector3 place, int fontSize, float scale);

}  // namespace Qelt::Map
