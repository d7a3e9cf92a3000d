#pragma once

#include "core/quality/GameQuality.h"
#include "engine/scene/Component.h"

namespace Qelt {

/// Below a level of quality, switches off the listed components, or its whole object if none is listed. Nothing is
/// switched on again when the level rises.
class QualityActive final : public Component {
public:
    static void Describe(Fields& fields);

    RenderQuality m_RenderQuality = RenderQuality::LowestQuality;
    std::vector<Ref<Component>> m_Behaviours;

private:
    void FirstFrame() override;
    void WhenDestroyed() override;
    void Check();
};

}  // namespace Qelt
