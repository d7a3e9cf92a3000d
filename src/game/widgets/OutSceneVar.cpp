/*
 * Registers the component and describes its type and its ids, each under the name of its member,
 * so that they become fields.
 */
#include "game/widgets/OutSceneVar.h"

REGISTER_TYPE(OutSceneVar);

void OutSceneVar::Describe(Fields& fields) {
    fields.Field("p_type", &OutSceneVar::p_type);
    fields.Field("id", &OutSceneVar::id);
    fields.Field("flag", &OutSceneVar::flag);
    fields.Field("model_id", &OutSceneVar::model_id);
    fields.Field("effect_id", &OutSceneVar::effect_id);
    fields.Field("trigger_id", &OutSceneVar::trigger_id);
    fields.Field("ani_id", &OutSceneVar::ani_id);
}
