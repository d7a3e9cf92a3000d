/*
 * Reads and writes the act list of a skill, resets its parsed state and collects the keys that its
 * acts expect from outside.
 */
#include "act/data/ActSetData.h"

#include <algorithm>

#include "engine/object/ObjectType.h"

void FieldCodec<std::shared_ptr<Qelt::ActData>>::Read(std::shared_ptr<Qelt::ActData>& act, const Json& json,
                                                      FieldReader& reader) {
    // Always creates a new object, so other owners of the previous act are not affected by
    // reading.
    act = std::make_shared<Qelt::ActData>();
    FieldCodec<Qelt::ActData>::Read(*act, json, reader);
}

Json FieldCodec<std::shared_ptr<Qelt::ActData>>::Write(const std::shared_ptr<Qelt::ActData>& act) {
    return ToJson(*act);
}

namespace Qelt {

REGISTER_TYPE(ActSetData);

void ActSetData::Describe(Fields& fields) {
    fields.Field("Name", &ActSetData::Name);
    fields.Field("SCType", &ActSetData::SCType);
    fields.Field("AllActData", &ActSetData::AllActData);
    fields.Field("Description", &ActSetData::Description);
}

void ActSetData::Clear() {
    // Replaces the schedule instead of emptying it, because running sets may still share the old
    // one.
    Schedule = std::make_shared<ActSchedule>();
    for (const auto& act : AllActData) act->Clear();
}

std::vector<std::string> ActSetData::GetAllExternalPropertyKeys() const {
    std::vector<std::string> keys;
    for (const auto& act : AllActData) {
        for (const auto& [property, key] : act->GetExternalPropertyPairs()) {
            // Keeps the order of first use: "a", "b", "a" gives "a", "b".
            if (std::ranges::find(keys, key) == keys.end()) keys.push_back(key);
        }
    }
    return keys;
}

}  // namespace Qelt
