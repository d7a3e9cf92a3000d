#pragma once

#include <span>

#include "engine/particles/FacingRenderer.h"

struct RibbonPoint {
    Vector3 position;
    float width = 0;
    Color color;
    /// The horizontal texture coordinate within the sprite, in 0..1.
    float along = 0;
};

/// Draws sprites and ribbons for one camera, in world units. Shapes without a sprite show the texture of the material,
/// or only their colour if the material has no texture.
class FacingRenderer::Brush {
public:
    /// Two perpendicular unit vectors that span a plane.
    struct Axes {
        Vector3 right;
        Vector3 up;

        /// `angle` is counterclockwise from `right`.
        Vector3 Towards(float angle) const;
        Axes Turned(float angle) const;
    };

    static constexpr Axes kGround{Vector3::Right(), Vector3::Forward()};

    Brush(const Camera& camera, DrawList& list, DrawState state, float alpha);

    const Axes& Screen() const { return screen_; }
    /// The axes of the screen, turned so that `right` points along `direction` as seen on the screen.
    Axes ScreenAlong(Vector3 direction) const;

    /// Draws the sprite with its pivot at `position`. The width is `size.x`. The height is `size.y` multiplied by the
    /// sprite's own ratio of height to width.
    void DrawSprite(const Ref<Sprite>& sprite, Vector3 position, const Axes& axes, Vector2 size, Color color);
    /// Draws a ribbon through the points, with the sprite's width stretched along the ribbon.
    void DrawRibbon(const Ref<Sprite>& sprite, std::span<const RibbonPoint> points);

private:
    /// Sets the texture and returns the texture coordinates. Returns nothing if the sprite's texture is not loaded.
    std::optional<Rect> SelectTexture(const Ref<Sprite>& sprite);
    Color32 Faded(Color color) const { return color.WithAlpha(color.a * alpha_).ToColor32(); }

    DrawList& list_;
    DrawState state_;
    float alpha_;
    Axes screen_;
};
