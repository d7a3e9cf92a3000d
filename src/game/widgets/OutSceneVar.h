#pragma once

#include "base/Enum.h"
#include "engine/scene/Component.h"

DESCRIBED_ENUM(p_types, Item = 1);

/// Ids that a template can store with a scene object.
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
