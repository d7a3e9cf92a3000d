#pragma once

#include "core/quality/GameQuality.h"
#include "engine/scene/Component.h"

namespace Qelt {

/// Below the quality `m_RenderQuality`, disables the components in `m_Behaviours`. If this list is empty, deactivates
/// the whole object instead. Does not undo these changes when the quality rises.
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
