/*
 * Passes a level chosen in a scene on to GameQuality and remembers it.
 */
#include "core/quality/QualitySetting.h"

#include "base/SetIfNew.h"

namespace Qelt {

REGISTER_TYPE(QualitySetting);

void QualitySetting::Describe(Fields& fields) {
    fields.Field("m_RenderQuality", &QualitySetting::m_RenderQuality);
    fields.Field("m_Quality", &QualitySetting::quality_);
    fields.Operation("SetQuality", &QualitySetting::SetQuality);
}

void QualitySetting::SetQuality(int quality) {
    // The initial -1 is no valid level, so the first call, from WhenCreated, gets past this check.
    if (!SetIfNew(quality_, quality)) return;
    m_RenderQuality = static_cast<RenderQuality>(quality);
    GameQuality::SetQuality(quality);
}

}  // namespace Qelt
