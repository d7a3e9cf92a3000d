#pragma once

#include "engine/graphics/Light.h"
#include "engine/scene/Scenes.h"

namespace Qelt {

/// Returns the scene's sun, whose shadows developers can change in `DevelopTools` and in the graphics overlay. Returns
/// null if the scene has no sun.
inline Ref<Light> SceneSun() {
    const Ref<SceneObject> sun = Scenes::Find("Directional Light");
    return sun ? sun->GetComponent<Light>() : nullptr;
}

}  // namespace Qelt
