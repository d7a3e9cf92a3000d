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

int IntegerIn(std::string_view text) { return Strings::ParseNumber<int>(text).value_or(0); }

float FloatIn(std::string_view text) {
    const float number = Strings::ParseNumber<float>(text).value_or(0);
    return std::isfinite(number) ? number : 0;
}

std::string TextIn(std::string_view text) { return std::string(text); }

/// The aggregate of the first `kCount` parts, each divided by `unit`.
template <class Aggregate, size_t kCount>
std::optional<Aggregate> PartsIn(std::string_view text, float unit = 1) {
    const std::vector<std::string_view> parts = Strings::Split(text, kPartSeparator);
    if (parts.size() < kCount) return std::nullopt;
    std::array<float, kCount> numbers;
    for (size_t index = 0; index < kCount; ++index) numbers[index] = FloatIn(parts[index]) / unit;
    return std::apply([](auto... each) { return Aggregate{each...}; }, numbers);
}

Vector3 VectorElementIn(std::string_view text) {
    const std::optional<Vector3> vector = PartsIn<Vector3, 3>(text);
    if (!vector) D::Warning("[MixedValue] The vector3_array element '{0}' has fewer than 3 parts, zero is used.", text);
    return vector.value_or(Vector3::Zero());
}

template <class T>
Parsed MixedIfPresent(const std::optional<T>& value) {
    return value ? Parsed(MixedValue::New(*value)) : std::nullopt;
}

template <class Element>
Parsed ArrayIn(std::string_view text, Element (*read)(std::string_view)) {
    std::vector<Element> elements;
    for (const std::string_view element : Strings::Split(text, kElementSeparator)) elements.push_back(read(element));
    return MixedValue::New(std::move(elements));
}

Parsed MVParser_bool(std::string_view text) {
    return MixedValue::New(Strings::EqualIgnoringCase(Strings::Trim(text), "true"));
}
Parsed MVParser_int(std::string_view text) { return MixedValue::New(IntegerIn(text)); }
Parsed MVParser_float(std::string_view text) { return MixedValue::New(FloatIn(text)); }
Parsed MVParser_string(std::string_view text) { return MixedValue::New(TextIn(text)); }
Parsed MVParser_vector2(std::string_view text) { return MixedIfPresent(PartsIn<Vector2, 2>(text)); }
Parsed MVParser_vector3(std::string_view text) { return MixedIfPresent(PartsIn<Vector3, 3>(text)); }
Parsed MVParser_quaternion(std::string_view text) { return MixedIfPresent(PartsIn<Quaternion, 4>(text)); }
Parsed MVParser_color_rgba(std::string_view text) { return MixedIfPresent(PartsIn<Color, 4>(text)); }
Parsed MVParser_color_rgba255(std::string_view text) { return MixedIfPresent(PartsIn<Color, 4>(text, kFullChannel)); }
Parsed MVParser_color_rgb255(std::string_view text) { return MixedIfPresent(PartsIn<Color, 3>(text, kFullChannel)); }
Parsed MVParser_int_array(std::string_view text) { return ArrayIn(text, IntegerIn); }
Parsed MVParser_string_array(std::string_view text) { return ArrayIn(text, TextIn); }
Parsed MVParser_float_array(std::string_view text) { return ArrayIn(text, FloatIn); }
Parsed MVParser_vector3_array(std::string_view text) { return ArrayIn(text, VectorElementIn); }

Parsed MVParser_track_direction_type(std::string_view text) {
    using enum TrackDirectionType;
    for (const TrackDirectionType direction : {Tangent, Target}) {
        if (Strings::EqualIgnoringCase(text, EnumName(direction))) return MixedValue::New(direction);
    }
    return MixedValue::New(Fixed);
}

struct TextForm {
    std::string_view name;
    const std::type_info* held;
    Parsed (*parse)(std::string_view text);
};

constexpr TextForm kTextForms[] = {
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

/// The name that the author of an act knows the type by, where it has one.
std::string AuthorsNameOf(const std::type_info* type) {
    if (!type) return "nothing";
    const auto form = std::ranges::find_if(kTextForms, [type](const TextForm& each) { return *each.held == *type; });
    return form == std::end(kTextForms) ? FullTypeName(*type) : std::string(form->name);
}

}  // namespace

std::optional<MixedValue> MixedValue::FromString(std::string_view value, std::string_view ctype) {
    const auto form = std::ranges::find(kTextForms, ctype, &TextForm::name);
    if (form != std::end(kTextForms)) return form->parse(value);
    D::Error("[MixedValue] Act property type '{0}' not supported.", ctype);
    return std::nullopt;
}

std::vector<std::string> MixedValue::GetRegisteredTypes() {
    std::vector<std::string> names;
    for (const TextForm& form : kTextForms) names.emplace_back(form.name);
    return names;
}

std::string MixedValue::ToString(Vector3 vector) { return Format("{0},{1},{2}", vector.x, vector.y, vector.z); }

std::string MixedValue::ToString(Color color) {
    const Color scaled = color * kFullChannel;
    return Format("{0},{1},{2},{3}", scaled.r, scaled.g, scaled.b, scaled.a);
}

void MixedValue::ReportWrongType(const std::type_info& wanted) const {
    D::Error("MixedValue类型是{0}，期望{1}", AuthorsNameOf(GetValueType()), AuthorsNameOf(&wanted));
}

}  // namespace Qelt
