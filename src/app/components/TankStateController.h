#pragma once

#include "engine/graphics/Renderer.h"

namespace Wn3 {

DESCRIBED_ENUM(CompleteTankState, INVALID, FILLED_FULL, FILLED_HALF, FILLED_EMPTY, CHARGING_FULL, CHARGING_HALF,
               CHARGING_EMPTY, BEGIN_PLUNDERED, BEGIN_INACTIVE);

/// Shows the state of a tank by the colour of the renderer on this object. The renderer glitters in the charging states
/// and in `BEGIN_PLUNDERED`.
class TankStateController final : public Component {
public:
    /// Does nothing before the first frame.
    void SetState(CompleteTankState state);

private:
    void FirstFrame() override;

    Ref<Renderer> m_Render;
};

}  // namespace Wn3
