#pragma once

#include "engine/graphics/MeshRenderer.h"

/// A scene object that shows the outline of a rectangle lying flat. It stays in the scene until `Destroy`.
class RectView {
public:
    explicit RectView(std::string name);

    bool Active() const;
    void SetActive(bool active);
    Ref<Material> GetMaterial() const { return renderer_->SharedMaterial(); }
    void SetMaterial(Ref<Material> material) { renderer_->SetSharedMaterial(material); }

    /// Reaches from `position` by `width` along x and by `height` against z.
    void DrawRect(Vector3 position, float width, float height);
    void Destroy();

private:
    Ref<MeshRenderer> renderer_;
    Ref<Material> firstMaterial_;
};
