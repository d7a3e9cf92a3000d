/*
 * Resets fields through their descriptions. A container loses all its values, and a single value
 * becomes `T()`; `ClearOneOf` does this for each `OneOf` field.
 */
#include "protocol/schema/TypeInfo.h"

#include "protocol/schema/VisitScalar.h"

namespace ProtoBuf {

void FieldInfo::ClearIn(void* record) const {
    if (container) return container->truncate(In(record), 0);
    VisitScalar(kind, In(record), []<class T>(T& value) { value = T(); });
}

void TypeInfo::ClearOneOf(void* record) const {
    for (const FieldInfo& field : fields) {
        if (field.shape == FieldShape::OneOf) field.ClearIn(record);
    }
}

}  // namespace ProtoBuf
