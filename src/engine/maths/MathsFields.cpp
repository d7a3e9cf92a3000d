/*
 * Converts the maths types to and from JSON. `MathsCodec` forwards to the `ReadValue` and
 * `WriteValue` overloads, where the templates treat a type as a flat list of floats and the
 * overloads handle types with a form of their own. Input of the wrong shape throws
 * `JsonTypeError`.
 */
#include "engine/maths/MathsFields.h"

#include <algorithm>
#include <array>

#include "base/Format.h"

namespace {

/// An array with the same memory layout as `T`, which must contain only floats.
template <class T>
using Floats = std::array<float, sizeof(T) / sizeof(float)>;

template <class T>
void ReadValue(T& value, const Json& json, FieldReader& reader) {
    // Starts with zeros, so the key [1, 5] gets time 1, value 5 and two tangents of 0.
    Floats<T> numbers{};
    const Json::Array& elements = json.AsArray();
    const bool isKeyWithoutTangents = std::same_as<T, CurveKey> && elements.size() == 2;
    if (elements.size() != numbers.size() && !isKeyWithoutTangents) {
        throw JsonTypeError(Format("expected {0} numbers", numbers.size()));
    }
    for (size_t index = 0; index < elements.size(); ++index)
        FieldCodec<float>::Read(numbers[index], elements[index], reader);
    // Assigned last, so `value` is unchanged if an element throws.
    value = std::bit_cast<T>(numbers);
}

void ReadValue(Quaternion& value, const Json& json, FieldReader& reader) {
    Vector3 angles;
    ReadValue(angles, json, reader);
    value = Quaternion::Euler(angles);
}

void ReadValue(Color& value, const Json& json, FieldReader& reader) {
    // The explicit `<Color>` selects the template. Without it, this overload would call itself
    // forever.
    if (json.IsArray()) return ReadValue<Color>(value, json, reader);
    const auto color = Color::Parse(json.AsString());
    value = color ? *color : throw JsonTypeError(Format("{0} is not a colour", json));
}

void ReadValue(Curve& value, const Json& json, FieldReader& reader) {
    std::vector<CurveKey> keys;
    FieldCodec<std::vector<CurveKey>>::Read(keys, json, reader);
    // Keys with equal times pass.
    if (!std::ranges::is_sorted(keys, {}, &CurveKey::time)) throw JsonTypeError("the keys are not sorted by time");
    value.keys = std::move(keys);
}

template <class T>
Json WriteValue(const T& value) {
    const auto numbers = std::bit_cast<Floats<T>>(value);
    return Json::Array(numbers.begin(), numbers.end());
}

// Angles come back in 0..360, so a yaw of -30 is written as about 330.
Json WriteValue(const Quaternion& value) { return WriteValue(value.EulerAngles()); }
Json WriteValue(const Curve& value) { return ToJson(value.keys); }

}  // namespace

template <class T>
void MathsCodec<T>::Read(T& value, const Json& json, FieldReader& reader) {
    ReadValue(value, json, reader);
}

template <class T>
Json MathsCodec<T>::Write(const T& value) {
    return WriteValue(value);
}

// The member definitions are in this file, so each type that `FieldCodec` accepts needs an
// instantiation here to link.
template struct MathsCodec<Vector2>;
template struct MathsCodec<Vector3>;
template struct MathsCodec<Vector4>;
template struct MathsCodec<Rect>;
template struct MathsCodec<Quaternion>;
template struct MathsCodec<Color>;
template struct MathsCodec<CurveKey>;
template struct MathsCodec<Curve>;
