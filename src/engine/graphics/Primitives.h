#pragma once

#include "engine/graphics/assets/Mesh.h"
#include "engine/scene/SceneObject.h"

/// Simple lit shapes for markers and placeholders, one unit wide and centred on their object.
namespace Primitives {

enum class Shape { Cube, Sphere };

/// The mesh is shared: do not change or destroy it.
Ref<Mesh> MeshOf(Shape shape);
/// Creates a root object with a mesh renderer.
Ref<SceneObject> Create(Shape shape, std::string name);

}  // namespace Primitives
