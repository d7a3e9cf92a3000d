#pragma once

#include "engine/graphics/Drawable.h"
#include "engine/graphics/pipeline/DrawList.h"
#include "engine/maths/Bounds.h"

/// Base of the components that draw geometry with materials, such as meshes, sprites and particles.
class Renderer : public Drawable {
public:
    static void Describe(Fields& fields);

    ~Renderer() override;

    int sortingOrder = 0;
    /// Used by `GroundShadows`.
    bool castsShadow = true;

    /// At least 1. Each further material draws the next sub-mesh of a mesh. If there is no next sub-mesh, the material
    /// draws the previous geometry again.
    size_t MaterialCount() const final { return 1 + moreMaterials_.size(); }
    /// Changes to the material affect everything that uses it. Empty for the default material.
    Ref<Material> SharedMaterial(size_t index = 0) const {
        return index == 0 ? material_ : moreMaterials_.at(index - 1);
    }
    void SetSharedMaterial(Ref<Material> material) { material_ = material; }
    void SetMoreMaterials(std::vector<Ref<Material>> materials) { moreMaterials_ = std::move(materials); }
    /// Returns a copy of the material for this renderer only. The renderer owns the copy and uses it until another
    /// material is set.
    Material& OwnMaterial(size_t index = 0);
    /// Values for this renderer only, which take precedence over its material's. They cost an additional draw call.
    Material& Overrides();

    virtual Bounds WorldBounds() const = 0;

    DrawOrder OrderForMaterial(size_t index, const DrawOrder& whole) const final;
    void DrawWithMaterial(size_t index, const Camera& camera, DrawList& list) override;

protected:
    std::optional<DrawOrder> OrderAt(Vector3 position, const Camera& camera) const;
    DrawState StateWith(Ref<Texture> texture) const { return {material_, texture, overrides_}; }

private:
    Ref<Material> material_;
    std::vector<Ref<Material>> moreMaterials_;
    /// Copies made by `OwnMaterial`, by material index.
    std::vector<Ref<Material>> ownMaterials_;
    Ref<Material> overrides_;
};
