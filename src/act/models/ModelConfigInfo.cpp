/*
 * Chooses a model's template path by quality.
 */
#include "act/models/ModelConfigInfo.h"

#include "core/log/D.h"

namespace Qelt {

std::string ModelConfigInfo::GetModelResName(ModelQuality quality) const {
    if (quality == ModelQuality::High) return ResHigh;
    if (quality == ModelQuality::Low) return ResLow;
    D::Error("Illegal model quality: {0}", quality);
    return "";
}

}  // namespace Qelt
