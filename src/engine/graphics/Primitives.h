#pragma once

#include "engine/graphics/assets/Mesh.h"
#include "engine/scene/SceneObject.h"

/// Plain lit shapes, one unit across and centred on their object, for markers and stand-ins.
namespace Primitives {

enum class Shape { Cube, Sphere };

/// Shared by all: not to be changed or destroyed.
Ref<Mesh> MeshOf(Shape shape);
/// A new object at the root, with a mesh renderer and no collider.
Ref<SceneObject> Create(Shape shape, std::string name);

}  // namespace Primitives
