#pragma once

#include <span>

#include "engine/particles/FacingRenderer.h"

/// How a ribbon looks at one of its points.
struct RibbonPoint {
    Vector3 position;
    float width = 0;
    Color color;
    /// From 0 to 1 along the picture.
    float along = 0;
};

/// Puts shapes that face one camera into a draw list. Everything is in world units. Without a sprite a shape shows the
/// material's texture, or else its plain colour.
class FacingRenderer::Brush {
public:
    /// Two directions of length 1 that span a plane.
    struct Axes {
        Vector3 right;
        Vector3 up;

        /// Angles run counterclockwise from `right`.
        Vector3 Towards(float angle) const;
        Axes Turned(float angle) const;
    };

    static constexpr Axes kGround{Vector3::Right(), Vector3::Forward()};

    Brush(const Camera& camera, DrawList& list, DrawState state, float alpha);

    const Axes& Screen() const { return screen_; }
    /// The screen's axes, turned so that `right` points where `direction` is seen to point.
    Axes ScreenAlong(Vector3 direction) const;

    /// The sprite's pivot lies at `position`. With equal numbers in `size`, it is that wide and keeps its shape.
    void Stamp(const Ref<Sprite>& sprite, Vector3 position, const Axes& axes, Vector2 size, Color color);
    /// A band through the points, with the sprite's width stretched along it.
    void Stroke(const Ref<Sprite>& sprite, std::span<const RibbonPoint> points);

private:
    /// The texture coordinates to draw with; nothing while the sprite's texture is missing.
    std::optional<Rect> Dip(const Ref<Sprite>& sprite);
    Color32 Faded(Color color) const { return color.WithAlpha(color.a * alpha_).ToColor32(); }

    DrawList& list_;
    DrawState state_;
    float alpha_;
    Axes screen_;
};
