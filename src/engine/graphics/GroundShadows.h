#pragma once

#include "engine/graphics/Camera.h"
#include "engine/graphics/Drawable.h"
#include "engine/graphics/assets/Material.h"

/// Draws the shadows that sprites cast on the plane y = 0. The direction of the light is this object's forward axis.
/// Shadows are cast by the sprites that the main camera draws, except those that lie flat on the ground or have
/// `castsShadow` off. All shadows are first drawn into a mask, so that overlapping ones are not darker. A `Light` adds
/// and enables this component.
class GroundShadows : public Drawable {
public:
    /// Drawn after the ground, but before everything that stands on the ground.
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
