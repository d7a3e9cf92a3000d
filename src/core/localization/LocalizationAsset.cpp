#include "core/localization/LocalizationAsset.h"

#include "engine/object/ObjectType.h"

namespace Qelt::Localization {

REGISTER_TYPE(LocalizationAsset);

void LocalizationAsset::Describe(Fields& fields) {
    fields.Field("LocalizationDic", &LocalizationAsset::LocalizationDic);
}

}  // namespace Qelt::Localization
