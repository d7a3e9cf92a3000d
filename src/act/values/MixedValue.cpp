/*
 * Converts property texts to typed values and reports reads that ask for the wrong type.
 * `kDataTypes` ties a type name to a C++ type and a parser: `FromString` searches it by name and
 * runs the parser, while `DisplayNameOf` searches it by C++ type for error messages. The parsers
 * are built from small element readers that replace bad numbers with 0, so a parser yields nothing
 * only when a single vector, quaternion or colour has too few parts.
 */
#include "act/values/MixedValue.h"

#include <algorithm>
#include <array>

#include "base/Stack.h"
#include "base/Strings.h"
#include "core/log/D.h"
#include "engine/maths/Quaternion.h"

namespace Qelt {
namespace {

using Parsed = std::optional<MixedValue>;

constexpr char kPartSeparator = ',';
constexpr char kElementSeparator = ';';
constexpr float kFullChannel = 255;

int ParseInteger(std::string_view text) { return Strings::ParseNumber<int>(text).value_or(0); }

// Infinity and NaN also become 0, so that they cannot spread through later calculations.
float ParseFloat(std::string_view text) {
    const float number = Strings::ParseNumber<float>(text).value_or(0);
    return std::isfinite(number) ? number : 0;
}

std::string ParseText(std::string_view text) { return std::string(text); }

/// Parses the first `kCount` parts and divides each by `unit`.
template <class Aggregate, size_t kCount>
std::optional<Aggregate> ParseParts(std::string_view text, float unit = 1) {
    const std::vector<std::string_view> parts = Strings::Split(text, kPartSeparator);
    // Extra parts are ignored: "1,2,3,4" read as a vector3 gives (1, 2, 3).
    if (parts.size() < kCount) return std::nullopt;
    std::array<float, kCount> numbers;
    for (size_t index = 0; index < kCount; ++index) numbers[index] = ParseFloat(parts[index]) / unit;
    // Fills the fields of the aggregate in their declared order. Fields beyond `kCount` keep their
    // defaults, which is how a colour with three parts gets its alpha.
    return std::apply([](auto... each) { return Aggregate{each...}; }, numbers);
}

// Uses zero instead of dropping the element, so that later elements keep their index:
// "1,2,3;4,5;6,7,8" gives (1, 2, 3), (0, 0, 0), (6, 7, 8).
Vector3 ParseVectorElement(std::string_view text) {
    const std::optional<Vector3> vector = ParseParts<Vector3, 3>(text);
    if (!vector) D::Warning("[MixedValue] The vector3_array element '{0}' has fewer than 3 parts, zero is used.", text);
    return vector.value_or(Vector3::Zero());
}

// Unwraps the optional before storing it. Otherwise the stored type would be `std::optional<T>`,
// and `GetValue<T>` would reject it.
template <class T>
Parsed ToMixedValue(const std::optional<T>& value) {
    return value ? Parsed(MixedValue::New(*value)) : std::nullopt;
}

// `read` cannot report a failure, so each piece yields one element: "4;x;6" read as an int_array
// gives 4, 0, 6.
template <class Element>
Parsed ParseArray(std::string_view text, Element (*read)(std::string_view)) {
    std::vector<Element> elements;
    for (const std::string_view element : Strings::Split(text, kElementSeparator)) elements.push_back(read(element));
    return MixedValue::New(std::move(elements));
}

// Only "true" counts, in any case and with blanks around it. Other texts, such as "1" or "yes",
// give false.
Parsed MVParser_bool(std::string_view text) {
    return MixedValue::New(Strings::EqualIgnoringCase(Strings::Trim(text), "true"));
}
Parsed MVParser_int(std::string_view text) { return MixedValue::New(ParseInteger(text)); }
Parsed MVParser_float(std::string_view text) { return MixedValue::New(ParseFloat(text)); }
Parsed MVParser_string(std::string_view text) { return MixedValue::New(ParseText(text)); }
Parsed MVParser_vector2(std::string_view text) { return ToMixedValue(ParseParts<Vector2, 2>(text)); }
Parsed MVParser_vector3(std::string_view text) { return ToMixedValue(ParseParts<Vector3, 3>(text)); }
Parsed MVParser_quaternion(std::string_view text) { return ToMixedValue(ParseParts<Quaternion, 4>(text)); }
Parsed MVParser_color_rgba(std::string_view text) { return ToMixedValue(ParseParts<Color, 4>(text)); }
// "255,51,0,255" becomes (1, 0.2, 0, 1).
Parsed MVParser_color_rgba255(std::string_view text) { return ToMixedValue(ParseParts<Color, 4>(text, kFullChannel)); }
Parsed MVParser_color_rgb255(std::string_view text) { return ToMixedValue(ParseParts<Color, 3>(text, kFullChannel)); }
Parsed MVParser_int_array(std::string_view text) { return ParseArray(text, ParseInteger); }
Parsed MVParser_string_array(std::string_view text) { return ParseArray(text, ParseText); }
Parsed MVParser_float_array(std::string_view text) { return ParseArray(text, ParseFloat); }
Parsed MVParser_vector3_array(std::string_view text) { return ParseArray(text, ParseVectorElement); }

// The text is not trimmed here, unlike that of a bool. A name that matches neither `Tangent` nor
// `Target` gives `Fixed` without a message.
Parsed MVParser_track_direction_type(std::string_view text) {
    using enum TrackDirectionType;
    for (const TrackDirectionType direction : {Tangent, Target}) {
        if (Strings::EqualIgnoringCase(text, EnumName(direction))) return MixedValue::New(direction);
    }
    return MixedValue::New(Fixed);
}

struct DataType {
    std::string_view name;
    const std::type_info* held;
    Parsed (*parse)(std::string_view text);
};

// `held` must be exactly the type that the parser stores, because reads compare types without
// converting. Three rows hold `Color`, and the search by type takes the first, so error messages
// call every colour "color_rgba".
constexpr DataType kDataTypes[] = {
    {"bool", &typeid(bool), MVParser_bool},
    {"int", &typeid(int), MVParser_int},
    {"float", &typeid(float), MVParser_float},
    {"string", &typeid(std::string), MVParser_string},
    {"vector2", &typeid(Vector2), MVParser_vector2},
    {"vector3", &typeid(Vector3), MVParser_vector3},
    {"quaternion", &typeid(Quaternion), MVParser_quaternion},
    {"color_rgba", &typeid(Color), MVParser_color_rgba},
    {"color_rgba255", &typeid(Color), MVParser_color_rgba255},
    {"color_rgb255", &typeid(Color), MVParser_color_rgb255},
    {"int_array", &typeid(std::vector<int>), MVParser_int_array},
    {"string_array", &typeid(std::vector<std::string>), MVParser_string_array},
    {"float_array", &typeid(std::vector<float>), MVParser_float_array},
    {"vector3_array", &typeid(std::vector<Vector3>), MVParser_vector3_array},
    {"track_dir", &typeid(TrackDirectionType), MVParser_track_direction_type},
};

/// The type's name in act data, or its C++ name if it has none.
std::string DisplayNameOf(const std::type_info* type) {
    // A `MixedValue` that was never set has a null type.
    if (!type) return "nothing";
    const auto dataType =
        std::ranges::find_if(kDataTypes, [type](const DataType& each) { return *each.held == *type; });
    return dataType == std::end(kDataTypes) ? FullTypeName(*type) : std::string(dataType->name);
}

}  // namespace

std::optional<MixedValue> MixedValue::FromString(std::string_view value, std::string_view ctype) {
    const auto dataType = std::ranges::find(kDataTypes, ctype, &DataType::name);
    // The name must match exactly, including its case. If a single vector or colour lacks parts,
    // nothing is logged here, so the caller has to handle the empty result.
    if (dataType != std::end(kDataTypes)) return dataType->parse(value);
    D::Error("[MixedValue] Act property type '{0}' not supported.", ctype);
    return std::nullopt;
}

std::vector<std::string> MixedValue::GetRegisteredTypes() {
    std::vector<std::string> names;
    for (const DataType& dataType : kDataTypes) names.emplace_back(dataType.name);
    return names;
}

std::string MixedValue::ToString(Vector3 vector) { return Format("{0},{1},{2}", vector.x, vector.y, vector.z); }

// Does not round: 0.5 becomes 127.5, which the parser can read because it takes the channels as
// floats.
std::string MixedValue::ToString(Color color) {
    const Color scaled = color * kFullChannel;
    return Format("{0},{1},{2},{3}", scaled.r, scaled.g, scaled.b, scaled.a);
}

void MixedValue::ReportWrongType(const std::type_info& wanted) const {
    D::Error("MixedValue类型是{0}，期望{1}", DisplayNameOf(GetValueType()), DisplayNameOf(&wanted));
}

}  // namespace Qelt
