#pragma once

#include "engine/graphics/assets/Mesh.h"
#include "engine/scene/SceneObject.h"

namespace Qelt::Map {

/// Creates one sector of the volcano's ring around the map, as four inactive objects with different levels of detail
/// (LODs).
class VolcanoTest final : public Component {
public:
    /// A part of a ring around the origin. The +z axis goes through the middle of the part.
    struct Sector {
        float innerHeight = 0;
        float outerHeight = 0;
        float innerRadius = 0;
        float outerRadius = 0;
        /// The angle of the whole sector in degrees.
        float angle = 0;
        /// The number of flat pieces that approximate the curve; at least 1.
        int segment = 1;
    };

    /// Creates four new parts with each call. Ignores `position`.
    static VolcanoTest& Test(Vector3 position);

    /// Creates a mesh with an inner wall, an outer wall and a top. The inner wall is irregular except at both ends, so
    /// that neighbouring sectors fit together. The caller owns the mesh.
    static Ref<Mesh> CreatePartMesh(const Sector& sector);
    /// Does not write a file, because the game cannot save assets. Returns the path that the mesh would have.
    static std::string SavePrefab(Ref<SceneObject> part, std::string_view path, int lod);

    void Create();
    /// The part's mesh is destroyed with this component.
    Ref<SceneObject> CreatePart(std::string name, const Sector& sector);

    // The objects of the last `Create`.
    Ref<SceneObject> volcanoRoot() const { return volcanoRoot_; }
    Ref<SceneObject> part(int lod) const { return parts_.at(lod); }

private:
    void WhenDestroyed() override;

    Ref<SceneObject> volcanoRoot_;
    std::array<Ref<SceneObject>, 4> parts_;
    std::vector<Ref<Mesh>> meshes_;
};

}  // namespace Qelt::Map
