#pragma once

#include "engine/graphics/MeshRenderer.h"

/// Creates a scene object that shows the outline of a horizontal rectangle. Call `Destroy` to remove the scene object.
/// The destructor does not remove it.
class RectView {
public:
    explicit RectView(std::string name);

    bool Active() const;
    void SetActive(bool active);
    Ref<Material> GetMaterial() const { return renderer_->SharedMaterial(); }
    void SetMaterial(Ref<Material> material) { renderer_->SetSharedMaterial(material); }

    /// The rectangle extends from `position` by `width` in the direction of x and by `height` in the direction of -z.
    void DrawRect(Vector3 position, float width, float height);
    void Destroy();

private:
    Ref<MeshRenderer> renderer_;
    Ref<Material> firstMaterial_;
};
