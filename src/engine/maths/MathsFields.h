#pragma once

#include "base/Describe.h"
#include "engine/maths/Color.h"
#include "engine/maths/Curve.h"
#include "engine/maths/Quaternion.h"
#include "engine/maths/Rect.h"
#include "engine/maths/Vector4.h"

/// Defines how these types are written in content:
///
///     Vector2 [x, y]   Vector3 [x, y, z]   Vector4 [x, y, z, w]   Rect [x, y, width, height]
///     Quaternion [x, y, z]: Euler angles   Color [r, g, b, a], or a text for `Color::Parse` such as "#RRGGBB"
///     Curve: a list of keys, each [time, value] or [time, value, inTangent, outTangent]
template <class T>
struct MathsCodec {
    static void Read(T& value, const Json& json, FieldReader& reader);
    static Json Write(const T& value);
};

template <class T, class... Types>
concept OneOf = (std::same_as<T, Types> || ...);

template <OneOf<Vector2, Vector3, Vector4, Rect, Quaternion, Color, CurveKey, Curve> T>
struct FieldCodec<T> : MathsCodec<T> {};
