#include "core/quality/QualitySetting.h"

namespace Qelt {

REGISTER_TYPE(QualitySetting);

void QualitySetting::Describe(Fields& fields) {
    fields.Field("m_RenderQuality", &QualitySetting::m_RenderQuality);
    fields.Field("m_Quality", &QualitySetting::quality_);
    fields.Operation("SetQuality", &QualitySetting::SetQuality);
}

void QualitySetting::SetQuality(int quality) {
    if (std::exchange(quality_, quality) == quality) return;
    m_RenderQuality = static_cast<RenderQuality>(quality);
    GameQuality::SetQuality(quality);
}

}  // namespace Qelt
