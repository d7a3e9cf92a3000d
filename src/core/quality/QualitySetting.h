#pragma once

#include "core/quality/GameQuality.h"
#include "engine/scene/Component.h"

namespace Qelt {

/// Lets a scene set the quality level. When the component is created, it applies the stored level, unless a level is
/// already applied.
class QualitySetting final : public Component {
public:
    static void Describe(Fields& fields);

    RenderQuality m_RenderQuality = RenderQuality::HighQuality;

    /// Does nothing if `quality` is the level that this component set last.
    void SetQuality(int quality);

private:
    void WhenCreated() override { SetQuality(GameQuality::Quality()); }

    int quality_ = -1;
};

}  // namespace Qelt
