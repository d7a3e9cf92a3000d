/*
 * Turns a tank state into two shader overrides on the renderer, a glitter switch and a base
 * colour. The renderer is looked up in the first frame.
 */
#include "app/components/TankStateController.h"

#include "core/toolbox/CommonData.h"
#include "engine/graphics/assets/Material.h"
#include "engine/scene/SceneObject.h"

namespace Wn3 {

REGISTER_TYPE(TankStateController);

namespace {

uint32_t ColorOfTank(CompleteTankState state) {
    using enum CompleteTankState;
    // Filled and charging states of the same level share a colour, so only the glitter tells them
    // apart. `INVALID` and `BEGIN_INACTIVE` take the default.
    switch (state) {
        case FILLED_FULL:
        case CHARGING_FULL: return 0x47FF01FF;
        case FILLED_HALF:
        case CHARGING_HALF:
        case BEGIN_PLUNDERED: return 0xFF9602FF;
        case FILLED_EMPTY:
        case CHARGING_EMPTY: return 0xC40000FF;
        default: return 0x000000FF;
    }
}

}  // namespace

void TankStateController::SetState(CompleteTankState state) {
    if (!m_Render) return;
    // Relies on the order of the enum: a state inserted between these two would glitter as well.
    const bool glitters = state >= CompleteTankState::CHARGING_FULL && state <= CompleteTankState::BEGIN_PLUNDERED;
    m_Render->Overrides().SetFloat("_LIGHT_GLITTER", glitters ? 1 : 0);
    m_Render->Overrides().SetColor("_BaseColor", Qelt::Common::ConverHex2RGBA(ColorOfTank(state)));
}

void TankStateController::FirstFrame() { m_Render = Owner().GetComponent<Renderer>(); }

}  // namespace Wn3
