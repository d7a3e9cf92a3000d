/*
 * Converts acts to and from their stored form, and gives access to their raw, unparsed properties.
 * `Describe` defines both what is stored and what `Set` copies, so a field added there also
 * becomes part of every copy.
 */
#include "act/data/ActData.h"

#include <algorithm>

void FieldCodec<Qelt::ActPropertyData>::Read(Qelt::ActPropertyData& property, const Json& json, FieldReader&) {
    const Json::Array& texts = json.AsArray();
    if (texts.size() != 3) throw JsonTypeError("a property is [name, type, value]");
    // The file order is name, type, value, but the struct declares value before type. Hence the
    // indices 0, 2, 1.
    property = {.name = texts[0].AsString(), .value = texts[2].AsString(), .type = texts[1].AsString()};
}

Json FieldCodec<Qelt::ActPropertyData>::Write(const Qelt::ActPropertyData& property) {
    return Json::Array{property.name, property.type, property.value};
}

namespace Qelt {

void ActData::Describe(Fields& fields) {
    fields.Field("type", &ActData::type);
    fields.Field("RawStartTime", &ActData::RawStartTime);
    fields.Field("RawProperties", &ActData::RawProperties);
    fields.Field("Enable", &ActData::Enable);
    fields.Field("StopWhenCancel", &ActData::StopWhenCancel);
    fields.Field("CreateWhenCanceled", &ActData::CreateWhenCanceled);
}

// Fields outside `Describe`, such as `StartTime` and `NodeType`, keep the values that this act had
// before.
void ActData::Set(const ActData& other) { FieldsOf<ActData>().Assign(this, &other); }

void ActData::AddRawProperty(std::string name, std::string value, std::string typeName) {
    RawProperties.push_back({std::move(name), std::move(value), std::move(typeName)});
}

ActPropertyData* ActData::GetRawProperty(std::string_view name) {
    const auto property = std::ranges::find(RawProperties, name, &ActPropertyData::name);
    return property == RawProperties.end() ? nullptr : &*property;
}

bool ActData::ContainsProperty(std::string_view name) const {
    return std::ranges::count(RawProperties, name, &ActPropertyData::name) > 0;
}

int ActData::Compare(const ActData& left, const ActData& right) {
    // Offsets are comparable only if both acts have a point. With offsets 0.5 and 0.2 the result
    // is 1 - 0 = 1; if either point is empty, `StartTime` decides instead.
    const bool byOffset = !left.StartPoint.empty() && !right.StartPoint.empty();
    const float ActData::*key = byOffset ? &ActData::StartPointOffset : &ActData::StartTime;
    return (left.*key > right.*key) - (left.*key < right.*key);
}

std::vector<std::pair<std::string, std::string>> ActData::GetExternalPropertyPairs() const {
    std::vector<std::pair<std::string, std::string>> pairs;
    for (const ActPropertyData& property : RawProperties) {
        // A lone "#" has no key and is skipped. "#target" gives the key "target".
        if (property.value.size() > 1 && property.value.starts_with('#'))
            pairs.emplace_back(property.name, property.value.substr(1));
    }
    if (RawStartTime.starts_with('#')) pairs.emplace_back("RawStartTime", RawStartTime.substr(1));
    return pairs;
}

void ActData::Clear() {
    StaticProperties.clear();
    ExternalProperties.clear();
    DynamicProperties.clear();
}

}  // namespace Qelt
