#pragma once

#include "engine/graphics/Renderer.h"
#include "engine/graphics/Sprite.h"

/// A sprite in its object's xy plane, the pivot at the object. A scale of -1 mirrors it.
class SpriteRenderer : public Renderer {
public:
    static void Describe(Fields& fields);

    Ref<Sprite> sprite;
    Color color = Color::White();

    Bounds WorldBounds() const override;
    std::optional<DrawOrder> OrderFor(const Camera& camera) override;
    void Draw(const Camera& camera, DrawList& list) override;
};
