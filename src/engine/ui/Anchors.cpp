/*
 * Converts anchors between JSON and their two corners. Reading accepts a name, a point or both
 * corners, while writing gives four numbers, so names and points do not survive a round trip.
 */
#include "engine/ui/Anchors.h"

namespace {

// Y grows upwards, so the top edge has y = 1.
constexpr std::pair<std::string_view, Anchors> kNamedAnchors[] = {
    {"TopLeft", Anchors::At({0, 1})},     {"Top", Anchors::At({0.5f, 1})},       {"TopRight", Anchors::At({1, 1})},
    {"Left", Anchors::At({0, 0.5f})},     {"Center", Anchors::At({0.5f, 0.5f})}, {"Right", Anchors::At({1, 0.5f})},
    {"BottomLeft", Anchors::At({0, 0})},  {"Bottom", Anchors::At({0.5f, 0})},    {"BottomRight", Anchors::At({1, 0})},
    {"Stretch", Anchors::Stretch()},      {"StretchTop", {{0, 1}, {1, 1}}},      {"StretchBottom", {{0, 0}, {1, 0}}},
    {"StretchLeft", {{0, 0}, {0, 1}}},    {"StretchRight", {{1, 0}, {1, 1}}},    {"StretchX", {{0, 0.5f}, {1, 0.5f}}},
    {"StretchY", {{0.5f, 0}, {0.5f, 1}}},
};

Anchors NamedAnchors(const std::string& wanted) {
    for (const auto& [name, anchors] : kNamedAnchors) {
        if (name == wanted) return anchors;
    }
    throw JsonTypeError("there are no anchors named \"" + wanted + "\"");
}

}  // namespace

void FieldCodec<Anchors>::Read(Anchors& anchors, const Json& json, FieldReader& reader) {
    if (json.IsString()) {
        anchors = NamedAnchors(json.AsString());
        return;
    }
    std::vector<float> numbers;
    FieldCodec<std::vector<float>>::Read(numbers, json, reader);
    // Throws before anchors is changed.
    if (numbers.size() != 2 && numbers.size() != 4) throw JsonTypeError("anchors are two or four numbers");
    // With two numbers, size() - 2 is 0 and both corners become the same point. With [0, 1, 1, 1],
    // min is (0, 1) and max is (1, 1).
    anchors = {{numbers[0], numbers[1]}, {numbers[numbers.size() - 2], numbers.back()}};
}

Json FieldCodec<Anchors>::Write(const Anchors& anchors) {
    return ToJson(std::vector{anchors.min.x, anchors.min.y, anchors.max.x, anchors.max.y});
}
