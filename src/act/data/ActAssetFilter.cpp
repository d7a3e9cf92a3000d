/*
 * Registers the asset type that lists act sets and describes the stored fields of the list and its
 * entries.
 */
#include "act/data/ActAssetFilter.h"

#include "engine/object/ObjectType.h"

namespace Qelt::Act {

REGISTER_TYPE(ActAssetFilter);

void ActAsset::Describe(Fields& fields) {
    fields.Field("path", &ActAsset::path);
    fields.Field("excluded", &ActAsset::excluded);
}

void ActAssetFilter::Describe(Fields& fields) { fields.Field("assets", &ActAssetFilter::assets); }

}  // namespace Qelt::Act
