#pragma once

#include "engine/graphics/Camera.h"
#include "engine/graphics/Drawable.h"
#include "engine/graphics/assets/Material.h"

/// The shadows of a world without depth. Each sprite that the main camera sees, that does not lie flat and whose
/// renderer casts shadows, lays its outline on the plane y = 0, along this object's forward axis. The outlines are
/// gathered in a mask, so that they darken once where they overlap. A `Light` adds and switches this component.
class GroundShadows : public Drawable {
public:
    /// Above what is painted on the ground, and below all that stands.
    static constexpr int kSortingOrder = -10;

    bool soft = false;

    std::optional<DrawOrder> OrderFor(const Camera& camera) override;
    void Draw(const Camera& camera, DrawList& list) override;

    void LateInFrame() override;
    void WhenDisabled() override;

private:
    void Watch(Ref<Camera> camera);
    void DrawMask();

    Ref<Camera> watched_;
    Ref<Camera> maskCamera_;
    Ref<RenderTexture> mask_;
    Ref<Material> material_;
};
