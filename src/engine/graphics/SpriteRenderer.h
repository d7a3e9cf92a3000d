#pragma once

#include "engine/graphics/Renderer.h"
#include "engine/graphics/assets/Sprite.h"

/// A sprite in its object's xy plane, the pivot at the object. A scale of -1 mirrors it.
class SpriteRenderer : public Renderer {
public:
    static void Describe(Fields& fields);

    Ref<Sprite> sprite;
    Color color = Color::White();
    /// Draws from the `CrowdPage`, so that sprites of many textures that mingle in depth cost one draw call.
    bool inCrowd = false;

    Bounds WorldBounds() const override;
    std::optional<DrawOrder> OrderFor(const Camera& camera) override;
    void Draw(const Camera& camera, DrawList& list) override;
};
