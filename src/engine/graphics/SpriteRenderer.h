#pragma once

#include "engine/graphics/Renderer.h"
#include "engine/graphics/assets/Sprite.h"

/// Draws a sprite in its object's xy plane, with the pivot at the object's position. A scale of -1 mirrors it.
class SpriteRenderer : public Renderer {
public:
    static void Describe(Fields& fields);

    Ref<Sprite> sprite;
    Color color = Color::White();
    /// If the sprite fits on the `CrowdPage`, a texture shared by many sprites, draws a copy from this page. Sprites on
    /// the page can share one draw call, even when they are sorted by depth.
    bool inCrowd = false;

    Bounds WorldBounds() const override;
    std::optional<DrawOrder> OrderFor(const Camera& camera) override;
    void Draw(const Camera& camera, DrawList& list) override;
};
