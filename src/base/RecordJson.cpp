/*
 * Walks the fields of the record, not the JSON members, so unknown keys are skipped and missing
 * ones leave their field untouched.
 */
#include "base/RecordJson.h"

#include "base/Strings.h"

namespace {

const Json* MemberForField(const Json::Members& members, std::string_view field) {
    const Json* similar = nullptr;
    for (const auto& [name, value] : members) {
        if (name == field) return &value;
        // Keeps searching, because an exact name further on wins. Among similar names the last
        // wins.
        if (Strings::EqualIgnoringCase(name, field)) similar = &value;
    }
    return similar;
}

}  // namespace

void RecordJson::Read(const Fields& fields, void* record, const Json& json, FieldReader& reader) {
    const Json::Members& members = json.AsObject();
    for (const StoredField& field : fields.All()) {
        if (const Json* value = MemberForField(members, field.name)) field.type->read(field.In(record), *value, reader);
    }
}
