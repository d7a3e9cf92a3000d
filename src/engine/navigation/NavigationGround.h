#pragma once

#include <memory>

#include "engine/navigation/MeshPlace.h"
#include "engine/scene/Component.h"

class NavigationMesh;

/// Lets agents walk on the box and mesh colliders at and below its object; what is too steep or too high to step on is
/// in the way. The mesh is built from them as they stand when it is first needed after the ground was enabled, and goes
/// when the ground is disabled.
///
///     {"name": "Ground", "components": {"BoxCollider": {"center": [0, -0.5, 0], "size": [30, 1, 16]},
///                                       "NavigationGround": {}}}
class NavigationGround final : public Component {
public:
    static void Describe(Fields& fields);
    /// The nearest place of any running ground within a step or two of the point; else nowhere.
    static MeshPlace PlaceNear(Vector3 point);

    NavigationGround();
    ~NavigationGround() override;

    /// How far the mesh keeps from edges and walls.
    float margin = 0.2f;

    const std::shared_ptr<NavigationMesh>& WalkableMesh();

private:
    void WhenEnabled() override;
    void WhenDisabled() override;

    std::shared_ptr<NavigationMesh> mesh_;
};
