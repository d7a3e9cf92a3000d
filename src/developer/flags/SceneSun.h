#pragma once

#include "engine/graphics/Light.h"
#include "engine/scene/Scenes.h"

namespace Qelt {

/// The light whose shadows the developer's displays switch; empty in a scene without one.
inline Ref<Light> SceneSun() {
    const Ref<SceneObject> sun = Scenes::Find("Directional Light");
    return sun ? sun->GetComponent<Light>() : nullptr;
}

}  // namespace Qelt
