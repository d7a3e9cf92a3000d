#pragma once

#include "engine/graphics/Light.h"
#include "engine/scene/Scenes.h"

namespace Qelt {

/// The light whose shadows the developer displays can change. Empty if the scene has none.
inline Ref<Light> SceneSun() {
    const Ref<SceneObject> sun = Scenes::Find("Directional Light");
    return sun ? sun->GetComponent<Light>() : nullptr;
}

}  // namespace Qelt
