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

/// The buffers that a camera clears before drawing. `Color` clears colours and depth. `Depth` keeps the colours, so
/// that the camera draws over the picture of earlier cameras.
DESCRIBED_ENUM(CameraClear, Color, Depth, Nothing);

/// Makes a camera draw renderers with one shader instead of their own shaders. Renderers keep their material values.
/// Other drawables, such as canvases, are not drawn.
///
/// The value of `tag` in a renderer's own shader selects the pass of `shader` that draws the renderer (see
/// `ShaderSource::replaces`). For example, one pass can draw all "Opaque" renderers, and another pass all "Transparent"
/// renderers. Renderers without a matching pass are not drawn.
struct Replacement {
    /// If empty, nothing is replaced.
    Ref<Shader> shader;
    std::string tag{ShaderSource::kRenderType};
    /// If set, renderers for which this function returns false are not drawn. Used only together with `shader`.
    bool (*accepts)(const Renderer&) = nullptr;

    bool operator==(const Replacement&) const = default;
};

/// Draws the objects on the layers in `layerMask`, to the screen or into a texture. Looks along its object's forward
/// axis.
///
/// Screen points are in pixels of the target. Viewport points are from 0 to 1 within the view. Both start at the bottom
/// left, and their z is the distance in front of the camera in world units.
class Camera : public Component {
public:
    static constexpr std::string_view kMainTag = "MainCamera";
    static constexpr std::string_view kUiTag = "UICamera";
    static constexpr std::string_view kDepthTexture = "_CameraDepthTexture";

    /// Creates the camera on a new root object. The camera draws only when `Render` is called.
    static Ref<Camera> CreateDisabled(std::string name);
    /// Returns an enabled camera whose object has this tag; null if there is none.
    static Ref<Camera> WithTag(std::string_view tag);
    static Ref<Camera> Main();
    /// Returns the camera that draws screen canvases for which no camera is set.
    static Ref<Camera> ForUi();
    /// All enabled cameras. The result is valid until the next call.
    static std::span<const Ref<Camera>> InDrawingOrder();

    static void Describe(Fields& fields);

    bool orthographic = false;
    /// Half the height of the view, in world units.
    float orthographicSize = 5;
    /// If true, the camera's position is the lower left corner of an orthographic view. If false, it is the centre.
    bool anchoredAtCorner = false;
    /// Vertical, in degrees.
    float fieldOfView = 60;
    /// Width / height. If empty, the aspect ratio of the target is used.
    std::optional<float> fixedAspect;
    float nearClip = 0.3f;
    float farClip = 1000;
    /// Cameras are drawn by rising depth. Cameras with a target texture are drawn before all others.
    float depth = 0;
    /// One bit per layer.
    int layerMask = -1;
    CameraClear clear = CameraClear::Color;
    Color background{0, 0, 0, 1};
    Ref<RenderTexture> targetTexture;
    Replacement replacement;
    /// Copies the depth of all solid objects to the texture `kDepthTexture`, which the shaders of the other objects can
    /// read. Needs a target with 24 bits of depth.
    bool makesDepthTexture = false;
    /// Smooths the edges of meshes, which costs time. Needs `CameraClear::Color` and a target with
    /// `RenderFormat::Channels::Bytes`. Later cameras cannot use the depth buffer of this picture.
    bool multisampled = false;

    /// Copies position, rotation, projection, layers, clear settings, depth and target.
    void CopyFrom(const Camera& other);
    /// Listeners are called before each picture of this camera, even if nothing has changed since the previous picture.
    /// A listener may render other cameras, but not this one.
    CallbackList<>& BeforeDraw() const { return beforeDraw_; }

    bool Sees(int layer) const { return (layerMask >> layer) & 1; }
    Vector2 PixelSize() const;
    /// Width / height.
    float Aspect() const;

    Vector3 WorldToViewport(Vector3 point) const;
    Vector3 WorldToScreen(Vector3 point) const;
    Vector3 ViewportToWorld(Vector3 point) const;
    Vector3 ScreenToWorld(Vector3 point) const;
    Vector2 ScreenToViewport(Vector2 point) const;
    /// The ray starts on the near plane.
    Ray ViewportRay(Vector2 point) const;
    Ray ScreenRay(Vector2 point) const;
    /// The distance along the camera's forward axis; negative behind the camera.
    float DistanceTo(Vector3 point) const;
    /// May return true for a box outside the view, but never returns false for a visible box.
    bool MaySee(const Bounds& box) const;
    /// Transforms world space to view space, in which the camera looks along +z.
    Matrix4 ViewMatrix() const;
    Matrix4 ProjectionMatrix() const;
    Matrix4 WorldToClip() const { return ProjectionMatrix() * ViewMatrix(); }

    /// Draws one picture immediately, even if the camera is disabled.
    void Render() const;
    /// Like `Render`, with `shader` as the replacement for this picture only.
    void RenderWith(Ref<Shader> shader, std::string_view tag = ShaderSource::kRenderType);

    void WhenEnabled() override;
    void WhenDisabled() override;

private:
    Vector3 WorldToView(Vector3 point) const;
    /// Half the width and height of the view at this distance.
    Vector2 HalfViewAt(float distance) const;
    /// Offset of the view's centre from the forward axis.
    Vector2 ViewShift() const;

    /// Cached because these values are needed for thousands of sprites in every frame.
    struct ViewCache {
        Vector3 position;
        Vector3 forward;
        Quaternion toView;
        uint32_t placementVersion = 0;
        float fieldOfView = 0;
        /// Half the height of a perspective view at distance 1.
        float slope = 0;
    };

    const ViewCache& CurrentView() const;

    mutable ViewCache viewCache_;
    mutable CallbackList<> beforeDraw_;
};
