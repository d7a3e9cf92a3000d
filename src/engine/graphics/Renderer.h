#pragma once

#include "engine/graphics/Drawable.h"
#include "engine/graphics/pipeline/DrawList.h"
#include "engine/maths/Bounds.h"

/// Shows its object in the world with a material, to the cameras that see the object's layer.
class Renderer : public Drawable {
public:
    static void Describe(Fields& fields);

    ~Renderer() override;

    int sortingOrder = 0;
    /// For `GroundShadows`.
    bool castsShadow = true;

    /// There is always a first. Each further one draws the next sub-mesh, or else all that the one before it drew.
    size_t MaterialCount() const { return 1 + moreMaterials_.size(); }
    /// Changing it changes everything that is drawn with it. Empty stands for the default material.
    Ref<Material> SharedMaterial(size_t index = 0) const {
        return index == 0 ? material_ : moreMaterials_.at(index - 1);
    }
    void SetSharedMaterial(Ref<Material> material) { material_ = material; }
    void SetMoreMaterials(std::vector<Ref<Material>> materials) { moreMaterials_ = std::move(materials); }
    /// A copy for this renderer alone, made at the first call. It takes the shared material's place and ends with
    /// the renderer.
    Material& OwnMaterial(size_t index = 0);
    /// Values for this renderer alone that leave its material as it is. They cost a draw call.
    Material& Overrides();

    virtual Bounds WorldBounds() const = 0;

    size_t CoatCount() const final { return MaterialCount(); }
    DrawOrder OrderOfCoat(size_t coat, const DrawOrder& whole) const final;
    void DrawCoat(size_t coat, const Camera& camera, DrawList& list) override;

protected:
    std::optional<DrawOrder> OrderAt(Vector3 position, const Camera& camera) const;
    DrawState StateWith(Ref<Texture> texture) const { return {material_, texture, overrides_}; }

private:
    Ref<Material> material_;
    std::vector<Ref<Material>> moreMaterials_;
    /// By the index of the material that each stands for.
    std::vector<Ref<Material>> ownMaterials_;
    Ref<Material> overrides_;
};
