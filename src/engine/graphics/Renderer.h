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

    /// A `MeshRenderer` draws each sub-mesh with the material of the same index. Extra materials draw the last sub-mesh
    /// again. Other renderers draw all their geometry once with each material.
    size_t MaterialCount() const final { return 1 + moreMaterials_.size(); }
    /// Returns null if the renderer uses the default material. Changes to the material affect everything that uses it.
    Ref<Material> SharedMaterial(size_t index = 0) const {
        return index == 0 ? material_ : moreMaterials_.at(index - 1);
    }
    void SetSharedMaterial(Ref<Material> material) { material_ = material; }
    void SetMoreMaterials(std::vector<Ref<Material>> materials) { moreMaterials_ = std::move(materials); }
    /// Returns a copy of the material for this renderer only. The renderer owns the copy and uses it until another
    /// material is set.
    Material& OwnMaterial(size_t index = 0);
    /// Returns values for this renderer only. They override the values of the renderer's material. A renderer with such
    /// values needs a draw call of its own.
    Material& Overrides();

    virtual Bounds WorldBounds() const = 0;

    DrawOrder OrderForMaterial(size_t index, const DrawOrder& whole) override;
    void DrawWithMaterial(size_t index, const Camera& camera, DrawList& list) override;

protected:
    std::optional<DrawOrder> OrderAt(Vector3 position, const Camera& camera);
    DrawState StateWith(Ref<Texture> texture) const { return {material_, texture, overrides_}; }

private:
    Ref<Material> material_;
    std::vector<Ref<Material>> moreMaterials_;
    /// Copies made by `OwnMaterial`, by material index.
    std::vector<Ref<Material>> ownMaterials_;
    Ref<Material> overrides_;
};
