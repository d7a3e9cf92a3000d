#pragma once

#include <map>

#include "engine/graphics/assets/Mesh.h"
#include "engine/maths/Color.h"
#include "engine/scene/SceneObject.h"
#include "map/geometry/Rect2D.h"

class WorldText;

namespace Qelt::Map {

/// Coloured rectangles that are drawn over the map, for viewers of regions. Solid objects can still hide the
/// rectangles. The destructor destroys the rectangles' objects, mesh and materials.
class RegionPlanes {
public:
    /// Returns the number of columns and rows that cover the area. If `regionSize` is not positive, logs an error and
    /// returns nothing.
    static std::optional<Vector2Int> CountRegions(Vector2 area, Vector2 regionSize);
    /// Returns false and logs an error if there are too many regions, because each region needs a scene object.
    static bool MayShow(Vector2Int regions);

    RegionPlanes(std::string rootName, std::string_view shaderName, Vector2 regionSize);
    RegionPlanes(const RegionPlanes&) = delete;
    ~RegionPlanes();

    Ref<SceneObject> root() const { return root_; }
    void SetVisible(bool visible);
    bool visible() const { return root_ && root_->IsActiveItself(); }

    Vector3 CenterOf(int x, int y, float height) const;
    /// `shade` is a number that identifies a material. The first plane with this number sets the material's colour. For
    /// later planes with the same number, `color` is ignored.
    void Add(int x, int y, Vector3 position, int shade, Color color);

private:
    struct Shade {
        Ref<Material> material;
        /// All planes of a material have the same order, so that they can be drawn in one call.
        int sortingOrder = 0;
    };

    Ref<SceneObject> root_;
    Ref<Shader> shader_;
    Vector2 regionSize_;
    Ref<Mesh> quad_;
    std::map<int, Shade> shades_;
};

/// Creates a text above a position on the ground. The text faces the map's camera and is drawn over the planes.
Ref<WorldText> CreateRegionLabel(std::string name, std::string text, Vector3 place, int fontSize, float scale);

}  // namespace Qelt::Map
