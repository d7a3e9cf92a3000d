#pragma once

#include "core/quality/GameQuality.h"
#include "engine/scene/Component.h"

namespace Qelt {

/// Disables the listed components if the quality is below `m_RenderQuality`, or the whole object if none is listed.
/// Does not enable them again when the quality rises.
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
