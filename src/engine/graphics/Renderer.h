#pragma once

#include "engine/graphics/DrawList.h"
#include "engine/graphics/Drawable.h"
#include "engine/maths/Bounds.h"

/// Shows its object in the world with a material, to the cameras that see the object's layer.
class Renderer : public Drawable {
public:
    static void Describe(Fields& fields);

    ~Renderer() override;

    int sortingOrder = 0;
    /// Only stored: no light casts shadows yet.
    bool castsShadow = true;

    /// Changing it changes everything that is drawn with it. Empty stands for the default material.
    Ref<Material> SharedMaterial() const { return material_; }
    void SetSharedMaterial(Ref<Material> material) { material_ = material; }
    /// A copy for this renderer alone, made at the first call. It takes the shared material's place and ends with
    /// the renderer.
    Material& OwnMaterial();
    /// Values for this renderer alone that leave its material as it is. They cost a draw call.
    Material& Overrides();

    virtual Bounds WorldBounds() const = 0;

protected:
    std::optional<DrawOrder> OrderAt(Vector3 position, const Camera& camera) const;
    DrawState StateWith(Ref<Texture> texture) const { return {material_, texture, overrides_}; }

private:
    Ref<Material> material_;
    Ref<Material> ownMaterial_;
    Ref<Material> overrides_;
};
