#pragma once

#include "engine/graphics/Drawable.h"
#include "engine/graphics/assets/Material.h"
#include "engine/maths/Bounds.h"

/// Projects a material onto the renderers in a box. The box extends along the forward axis of the projector's object.
/// Renderers that touch the box are drawn again with the material. The material's shader gets the matrix
/// `_WorldToProjector`, which maps the box to 0..1. On a sprite, the projection also covers the transparent pixels.
class Projector : public Drawable {
public:
    static void Describe(Fields& fields);

    ~Projector() override;

    /// Half the height of the projector's box.
    float orthographicSize = 10;
    /// Width / height.
    float aspectRatio = 1;
    float nearClip = 0.1f;
    float farClip = 100;
    /// One bit per layer.
    int ignoredLayers = 0;
    /// Sets `DrawOrder::sortingOrder`. By default, the projection is drawn before transparent renderers with order 0.
    int sortingOrder = -2;
    /// If empty, nothing is drawn.
    Ref<Material> material;

    std::optional<DrawOrder> OrderFor(const Camera& camera) override;
    void Draw(const Camera& camera, DrawList& list) override;

private:
    Matrix4 WorldToBox() const;

    Ref<Material> overrides_;
};
