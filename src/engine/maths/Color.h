/*
 * Provides a colour with float channels for calculations and one with a byte per channel for
 * compact storage. Arithmetic on `Color` may leave the range 0..1, and `ToColor32` brings the
 * result back into it. Both types are opaque black by default.
 */
#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <string_view>

#include "engine/maths/Maths.h"

// Declared early because `Color` names it as a return type. The body of `ToColor32` has to wait
// until this type is complete.
struct Color32;

/// Channels are normally in 0..1. Alpha is not premultiplied.
struct Color {
    float r = 0;
    float g = 0;
    float b = 0;
    float a = 1;

    static constexpr Color Clear() { return {0, 0, 0, 0}; }
    // The colours given by three values keep the default alpha of 1.
    static constexpr Color Black() { return {0, 0, 0}; }
    static constexpr Color White() { return {1, 1, 1}; }
    static constexpr Color Gray() { return {0.5f, 0.5f, 0.5f}; }
    static constexpr Color Red() { return {1, 0, 0}; }
    static constexpr Color Green() { return {0, 1, 0}; }
    static constexpr Color Blue() { return {0, 0, 1}; }
    static constexpr Color Yellow() { return {1, 1, 0}; }
    static constexpr Color Cyan() { return {0, 1, 1}; }
    static constexpr Color Magenta() { return {1, 0, 1}; }

    /// Accepts "#RGB", "#RGBA", "#RRGGBB", "#RRGGBBAA" and common names such as "red", in upper or lower case.
    static std::optional<Color> Parse(std::string_view text);

    constexpr Color WithAlpha(float alpha) const { return {r, g, b, alpha}; }

    /// Clamps and rounds each channel.
    constexpr Color32 ToColor32() const;

    // The operators treat alpha like the other channels and do not clamp. The sum of two opaque
    // colours therefore has an alpha of 2.
    constexpr Color operator+(Color other) const { return {r + other.r, g + other.g, b + other.b, a + other.a}; }
    constexpr Color operator-(Color other) const { return {r - other.r, g - other.g, b - other.b, a - other.a}; }
    constexpr Color operator*(Color other) const { return {r * other.r, g * other.g, b * other.b, a * other.a}; }
    // Also scales alpha. To darken a colour but keep its opacity, follow this with `WithAlpha`.
    constexpr Color operator*(float factor) const { return {r * factor, g * factor, b * factor, a * factor}; }
    constexpr bool operator==(const Color&) const = default;
};

struct Color32 {
    std::uint8_t r = 0;
    std::uint8_t g = 0;
    std::uint8_t b = 0;
    std::uint8_t a = 255;

    static constexpr Color32 White() { return {255, 255, 255, 255}; }

    constexpr Color ToColor() const { return {r / 255.0f, g / 255.0f, b / 255.0f, a / 255.0f}; }

    /// Returns "RRGGBBAA", without "#".
    std::string ToHex() const;

    constexpr bool operator==(const Color32&) const = default;
};

constexpr Color32 Color::ToColor32() const {
    const auto step = [](float channel) {
        // Adding 0.5 before the cast, which truncates, rounds to the nearest step: 0.5 becomes
        // 127.5, then 128. Clamping is needed because casting a float outside the byte's range is
        // undefined. The comparison also turns NaN into 0.
        return static_cast<std::uint8_t>(channel > 0 ? Maths::Clamp01(channel) * 255 + 0.5f : 0);
    };
    return {step(r), step(g), step(b), step(a)};
}

// Extrapolates if `t` is outside 0..1: from 0.2 to 0.6, a `t` of 1.5 gives 0.8, whereas `Lerp`
// stops at 0.6.
constexpr Color Mix(Color from, Color to, float t) { return from + (to - from) * t; }
constexpr Color Lerp(Color from, Color to, float t) { return Mix(from, to, Maths::Clamp01(t)); }
