#pragma once

#include "base/Enum.h"
#include "engine/scene/Component.h"

DESCRIBED_ENUM(p_types, Item = 1);

/// Stores the ids of a model, an effect, a trigger and an animation with an object of a scene.
class OutSceneVar final : public Component {
public:
    static void Describe(Fields& fields);

    p_types p_type = p_types::Item;
    int id = 0;
    int flag = 0;
    int model_id = 0;
    int effect_id = 0;
    int trigger_id = 0;
    int ani_id = 0;
};
