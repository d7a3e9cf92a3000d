#pragma once

#include "engine/graphics/assets/Mesh.h"
#include "engine/scene/SceneObject.h"

namespace Qelt::Map {

/// Makes a sector of a volcano's border ring in four levels of detail, and leaves them hidden at the world's origin.
class VolcanoTest final : public Component {
public:
    /// A slab between two circles round the origin, to both sides of the +z axis.
    struct Sector {
        float innerHeight = 0;
        float outerHeight = 0;
        float innerRadius = 0;
        float outerRadius = 0;
        /// Of the whole sector, in degrees.
        float angle = 0;
        /// At least 1.
        int segment = 1;
    };

    /// Makes four more parts at each call, wherever the position is.
    static VolcanoTest& Test(Vector3 position);

    /// Inner wall, outer wall and top. The inner wall is ragged but for its ends, so that sectors fit together. The
    /// mesh is the caller's.
    static Ref<Mesh> CreatePartMesh(const Sector& sector);
    /// Stores nothing, since the client has no editor. Gives the path that the part's mesh would have.
    static std::string SavePrefab(Ref<SceneObject> part, std::string_view path, int lod);

    void Create();
    /// The part's mesh ends with this component.
    Ref<SceneObject> CreatePart(std::string name, const Sector& sector);

    // The parts of the latest `Create`.
    Ref<SceneObject> volcanoRoot() const { return volcanoRoot_; }
    Ref<SceneObject> part(int lod) const { return parts_.at(lod); }

private:
    void WhenDestroyed() override;

    Ref<SceneObject> volcanoRoot_;
    std::array<Ref<SceneObject>, 4> parts_;
    std::vector<Ref<Mesh>> meshes_;
};

}  // namespace Qelt::Map
