#pragma once

#include "engine/scene/Layers.h"

namespace Wn3 {

class LayerHelper {
public:
    /// -1 for a name that no layer has.
    static int NameToLayer(std::string_view name) { return Layers::NumberOf(name).value_or(-1); }
    static int LayerUIModel() { return NameToLayer("UIModel"); }
    static int LayerEntity() { return NameToLayer("Entity"); }

    /// For the object and the active ones below it.
    static void SetLayer(SceneObject& object, int layer) { Layers::Spread(object, layer, Among::Active); }
};

}  // namespace Wn3
