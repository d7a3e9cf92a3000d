#pragma once

#include "engine/graphics/Renderer.h"
#include "engine/graphics/assets/Sprite.h"

/// Draws a sprite in its object's xy plane, with the pivot at the object's position. A scale of -1 mirrors it.
class SpriteRenderer : public Renderer {
public:
    static void Describe(Fields& fields);

    Ref<Sprite> sprite;
    Color color = Color::White();
    /// Draws a copy of the sprite from the `CrowdPage`, a texture shared by many sprites, if the sprite fits there. The
    /// sprites on this page need only one draw call, even when sorted by depth.
    bool inCrowd = false;

    Bounds WorldBounds() const override;
    std::optional<DrawOrder> OrderFor(const Camera& camera) override;
    void Draw(const Camera& camera, DrawList& list) override;
};
