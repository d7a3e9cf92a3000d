#pragma once

#include "engine/graphics/Drawable.h"
#include "engine/graphics/assets/Material.h"
#include "engine/maths/Bounds.h"

/// Throws a material along its object's forward axis, with parallel rays: the renderers that reach into its box are
/// drawn once more with that material. Its shader gets the matrix `_WorldToProjector`, which takes the box to 0..1.
/// A sprite receives it on its whole quad.
class Projector : public Drawable {
public:
    static void Describe(Fields& fields);

    ~Projector() override;

    /// Half the height of the projector's box.
    float orthographicSize = 10;
    /// Width by height.
    float aspectRatio = 1;
    float nearClip = 0.1f;
    float farClip = 100;
    /// One bit for each layer that it leaves alone.
    int ignoredLayers = 0;
    /// By default among the marks on the ground.
    int sortingOrder = -2;
    /// Without one it shows nothing.
    Ref<Material> material;

    std::optional<DrawOrder> OrderFor(const Camera& camera) override;
    void Draw(const Camera& camera, DrawList& list) override;

private:
    Matrix4 WorldToBox() const;

    Ref<Material> overrides_;
};
