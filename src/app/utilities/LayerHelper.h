#pragma once

#include "engine/scene/Layers.h"

namespace Wn3 {

class LayerHelper {
public:
    /// Returns -1 if there is no layer with this name.
    static int NameToLayer(std::string_view name) { return Layers::NumberOf(name).value_or(-1); }
    static int LayerUIModel() { return NameToLayer("UIModel"); }
    static int LayerEntity() { return NameToLayer("Entity"); }

    /// Sets the layer of the object and of all active objects below it.
    static void SetLayer(SceneObject& object, int layer) { Layers::SetRecursively(object, layer, Among::Active); }
};

}  // namespace Wn3
