#pragma once

#include <optional>
#include <span>

#include "engine/graphics/assets/RenderTexture.h"
#include "engine/graphics/assets/Shader.h"
#include "engine/maths/Bounds.h"
#include "engine/maths/Color.h"
#include "engine/maths/Matrix4.h"
#include "engine/maths/Ray.h"
#include "engine/object/CallbackList.h"
#include "engine/scene/Component.h"

class Renderer;

/// What a camera wipes before it draws. With `Depth` it draws over the cameras before it.
DESCRIBED_ENUM(CameraClear, Color, Depth, Nothing);

/// One shader in place of all others. It draws the renderers whose own shader has a value of the tag that it
/// `replaces` (see `ShaderSource`), with their materials' values. Nothing else is drawn.
struct Replacement {
    /// Empty: nothing is replaced.
    Ref<Shader> shader;
    std::string tag{ShaderSource::kRenderType};
    /// Leaves out the renderers for which it says no.
    bool (*accepts)(const Renderer&) = nullptr;

    bool operator==(const Replacement&) const = default;
};

/// Looks along its object's forward axis and draws the layers of its mask, to the screen or into a texture.
///
/// Screen points are pixels of that target and viewport points run from 0 to 1, both from the bottom left. The z of
/// either is the distance in front of the camera, in world units.
class Camera : public Component {
public:
    static constexpr std::string_view kMainTag = "MainCamera";
    static constexpr std::string_view kUiTag = "UICamera";
    static constexpr std::string_view kDepthTexture = "_CameraDepthTexture";

    /// On a new object at the root; it draws only by `Render`.
    static Ref<Camera> CreateDisabled(std::string name);
    /// The first enabled camera on an object with this tag, or empty.
    static Ref<Camera> WithTag(std::string_view tag);
    static Ref<Camera> Main();
    /// Draws the canvases that name no camera.
    static Ref<Camera> ForUi();
    /// The enabled cameras; valid until the next call, or until one is switched.
    static std::span<const Ref<Camera>> InDrawingOrder();

    static void Describe(Fields& fields);

    bool orthographic = false;
    /// Half the height that an orthographic camera sees.
    float orthographicSize = 5;
    /// For an orthographic camera: its position is the lower left corner of the view and not the middle, whatever
    /// the shape of the screen.
    bool anchoredAtCorner = false;
    /// Vertical, in degrees.
    float fieldOfView = 60;
    /// Width by height; without one, that of the target.
    std::optional<float> fixedAspect;
    float nearClip = 0.3f;
    float farClip = 1000;
    /// Cameras draw by rising depth, but those with a target texture before all others.
    float depth = 0;
    /// One bit for each layer.
    int layerMask = -1;
    CameraClear clear = CameraClear::Color;
    Color background{0, 0, 0, 1};
    Ref<RenderTexture> targetTexture;
    Replacement replacement;
    /// What is not solid can then read the depth of what is, as `kDepthTexture`. The target needs 24 bits of depth.
    bool makesDepthTexture = false;
    /// Smooths the edges of meshes, at a price. It needs `CameraClear::Color` and a target of bytes, and leaves no
    /// depth for later cameras.
    bool multisampled = false;

    /// Takes over the other's place in the world, lens, layers, clearing and target.
    void CopyFrom(const Camera& other);
    /// Raised before each of the camera's pictures is gathered. A listener may let another camera render, never this
    /// one.
    CallbackList<>& AboutToDraw() const { return aboutToDraw_; }

    bool Sees(int layer) const { return (layerMask >> layer) & 1; }
    Vector2 PixelSize() const;
    /// Width by height.
    float Aspect() const;

    Vector3 WorldToViewport(Vector3 point) const;
    Vector3 WorldToScreen(Vector3 point) const;
    Vector3 ViewportToWorld(Vector3 point) const;
    Vector3 ScreenToWorld(Vector3 point) const;
    Vector2 ScreenToViewport(Vector2 point) const;
    /// Rays start on the near plane.
    Ray ViewportRay(Vector2 point) const;
    Ray ScreenRay(Vector2 point) const;
    /// How far in front of the camera the point lies.
    float DistanceTo(Vector3 point) const;
    /// False only for a box that lies wholly outside the view.
    bool MaySee(const Bounds& box) const;
    /// From the world into the space in which the camera looks along +z.
    Matrix4 ViewMatrix() const;
    /// From the space in which the camera looks along +z into clip space.
    Matrix4 ProjectionMatrix() const;
    Matrix4 WorldToClip() const { return ProjectionMatrix() * ViewMatrix(); }

    /// Draws this camera into its target now, enabled or not.
    void Render() const;
    /// Draws like `Render`, but with a replacement for this one picture.
    void RenderWith(Ref<Shader> shader, std::string_view tag = ShaderSource::kRenderType);

    void WhenEnabled() override;
    void WhenDisabled() override;

private:
    Vector3 WorldToView(Vector3 point) const;
    /// Half of the width and height that are seen at this distance.
    Vector2 HalfViewAt(float distance) const;
    /// Where the middle of the view lies beside the forward axis.
    Vector2 ViewShift() const;

    /// The object's placement and the lens, kept because thousands of sprites ask for them in every frame.
    struct Eye {
        Vector3 position;
        Vector3 forward;
        Quaternion toView;
        uint32_t placementVersion = 0;
        float fieldOfView = 0;
        /// Half the height that is seen at a distance of 1.
        float slope = 0;
    };

    const Eye& CurrentEye() const;

    mutable Eye eye_;
    mutable CallbackList<> aboutToDraw_;
};
