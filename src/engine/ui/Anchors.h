#pragma once

#include "base/Describe.h"
#include "engine/maths/Vector2.h"

/// The area of the parent to which a rect is anchored. `min` is the bottom left corner of this area and `max` the top
/// right corner, as fractions of the parent's size. If the corners differ, the rect stretches with its parent.
///
/// Stored as [x, y], as [minX, minY, maxX, maxY], or by name: "Center", "Left", "TopRight" and the other edges and
/// corners; "Stretch"; "StretchTop", "StretchBottom", "StretchLeft" and "StretchRight" along an edge; "StretchX" and
/// "StretchY" through the middle.
struct Anchors {
    Vector2 min{0.5f, 0.5f};
    Vector2 max{0.5f, 0.5f};

    static constexpr Anchors At(Vector2 point) { return {point, point}; }
    static constexpr Anchors Stretch() { return {{0, 0}, {1, 1}}; }

    constexpr bool operator==(const Anchors& other) const {
        return Identical(min, other.min) && Identical(max, other.max);
    }
};

template <>
struct FieldCodec<Anchors> {
    static void Read(Anchors& anchors, const Json& json, FieldReader& reader);
    static Json Write(const Anchors& anchors);
};
