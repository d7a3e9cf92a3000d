#pragma once

#include "core/quality/GameQuality.h"
#include "engine/scene/Component.h"

namespace Qelt {

/// Lets a scene set the level of quality. Its creation is enough to have the device's level applied.
class QualitySetting final : public Component {
public:
    static void Describe(Fields& fields);

    RenderQuality m_RenderQuality = RenderQuality::HighQuality;

    /// Does nothing for the level that this component set last.
    void SetQuality(int quality);

private:
    void WhenCreated() override { SetQuality(GameQuality::Quality()); }

    int quality_ = -1;
};

}  // namespace Qelt
