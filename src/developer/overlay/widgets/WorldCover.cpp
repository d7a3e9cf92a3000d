#include "engine/graphics/Camera.h"
#include "engine/graphics/assets/Material.h"
#include "engine/graphics/pipeline/DrawList.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/UiRect.h"
#include "engine/ui/canvas/Canvas.h"

namespace Qelt::TechArtTool {

/// Prevents cameras from drawing the world behind an opaque panel. This saves drawing time, so the overlay has less
/// effect on the frame rate that it displays.
///
/// Draws a solid quad directly in front of each camera that is drawn before the panel's canvas. The camera then skips
/// the pixels behind the quad. The quad covers this object's rect on the screen, so the panel must cover the whole
/// rect. Cameras with a target texture are not affected.
class WorldCover final : public Drawable {
public:
    static void Describe(Fields& fields) { fields.Field("solidMaterial", &WorldCover::solidMaterial_); }

    void AddRequiredComponents(SceneObject& owner) override { owner.GetOrAddComponent<UiRect>(); }

    std::optional<DrawOrder> OrderFor(const Camera& camera) override {
        const Ref<Camera> inFront = CanvasCamera();
        if (!inFront || camera.targetTexture || camera.depth >= inFront->depth) return std::nullopt;
        return DrawOrder{.sortingOrder = std::numeric_limits<int>::min(), .solid = true};
    }

    void Draw(const Camera& camera, DrawList& list) override {
        constexpr float kClearOfNearPlane = 1.1f;
        std::array<Vertex, 4> quad;
        std::ranges::transform(Owner().GetComponent<UiRect>()->WorldCorners(), quad.begin(), [&](Vector3 corner) {
            const Vector3 pixel = CanvasCamera()->WorldToScreen(corner);
            return Vertex{camera.ScreenToWorld({pixel.x, pixel.y, camera.nearClip * kClearOfNearPlane})};
        });
        list.AddQuads({solidMaterial_}, quad, Matrix4::Identity());
    }

private:
    Ref<Camera> CanvasCamera() {
        const Ref<Canvas> canvas = Canvas::Around(Owner());
        return canvas ? canvas->GetCamera() : nullptr;
    }

    Ref<Material> solidMaterial_;
};

REGISTER_TYPE(WorldCover);

}  // namespace Qelt::TechArtTool
