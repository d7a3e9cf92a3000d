#pragma once

#include "engine/graphics/Light.h"
#include "engine/scene/Scenes.h"

namespace Qelt {

/// Returns the light of the scene's sun; null if there is no active sun.
inline Ref<Light> SceneSun() {
    const Ref<SceneObject> sun = Scenes::Find("Directional Light");
    return sun ? sun->GetComponent<Light>() : nullptr;
}

}  // namespace Qelt
