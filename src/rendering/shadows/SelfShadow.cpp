/*
 * Renders a depth map from the light and publishes it with its matrices as global shader values.
 * Enabling creates the map, the first DepthPass creates the camera, and disabling destroys both,
 * so that the next enabling reads the settings again. A subclass that overrides WhenEnabled or
 * WhenDisabled must call the base version, because a shared count of enabled components controls
 * the shader keyword.
 */
#include "rendering/shadows/SelfShadow.h"

#include "engine/graphics/assets/Material.h"
#include "engine/scene/SceneObject.h"

namespace {

constexpr char kShadowKeyword[] = "SHADOW_ON";

// The keyword is global, so it may be switched off only when the last enabled component stops.
int gRunningShadows = 0;

}  // namespace

void SelfShadow::Describe(Fields& fields) {
    fields.Field("shadowsDepthShader", &SelfShadow::shadowsDepthShader);
    fields.Field("LightMapResolution", &SelfShadow::LightMapResolution);
    fields.Field("lightShadowMapBias", &SelfShadow::lightShadowMapBias);
    fields.Field("orthographicSize", &SelfShadow::orthographicSize);
    fields.Field("farClipPlane", &SelfShadow::farClipPlane);
    fields.Field("Intensity", &SelfShadow::Intensity);
    fields.Field("ONPCF", &SelfShadow::ONPCF);
}

void SelfShadow::WhenEnabled() {
    ++gRunningShadows;
    // A map that was kept by WhenDisabled is used again.
    if (!shadowMap_) {
        shadowMap_ = RenderTexture::Create("Shadow map", LightMapResolution, LightMapResolution,
                                           {.channels = RenderFormat::Channels::Floats, .depthBits = 16});
    }
    Material::Globals().EnableKeyword(kShadowKeyword);
}

void SelfShadow::DepthPass(int layerMask) {
    if (!shadowsDepthShader || !mainLight || !shadowMap_) return;
    // Created this late because a subclass may set mainLight after the base WhenEnabled.
    if (!camera_) CreateCamera(layerMask);

    // Halves clip coordinates and adds 0.5, which turns the range -1 to 1 into the texture range 0
    // to 1. For example, -1 becomes 0 and 0 becomes 0.5.
    const Matrix4 biasMatrix = Matrix4::Compose(Vector3::One() / 2, {}, Vector3::One() / 2);
    Material& globals = Material::Globals();
    globals.SetMatrix("_depthVPBias", biasMatrix * camera_->WorldToClip());
    globals.SetMatrix("_depthV", camera_->ViewMatrix());
    // The default of 20 gives 0.05. This value is read in each pass but the camera's far plane
    // only once, so a change while enabled would make the two disagree.
    globals.SetFloat("_farplaneScale", 1 / farClipPlane);
    globals.SetFloat("_lightShadowMapbias", lightShadowMapBias);
    globals.SetFloat("_ShadowIntensity", Intensity);
    globals.SetKeyword("PCF_ON", ONPCF);
    if (ONPCF) globals.SetFloat("_shadowMapSize", static_cast<float>(shadowMap_->Width()));
    camera_->RenderWith(shadowsDepthShader, "DisplayShadow");
    globals.SetTexture("_shadowMap", shadowMap_);
}

void SelfShadow::CreateCamera(int layerMask) {
    // Disabled, because DepthPass renders it explicitly.
    camera_ = Camera::CreateDisabled("shadowsCam");
    camera_->background = Color::White();
    camera_->orthographic = true;
    // This is half the width of the view. With the defaults, 256 texels cover 10 units, about 0.04
    // units each.
    camera_->orthographicSize = orthographicSize;
    camera_->nearClip = 0.01f;
    camera_->farClip = farClipPlane;
    camera_->layerMask = layerMask;
    camera_->targetTexture = shadowMap_;
    camera_->Owner().SetParent(&mainLight->Owner());
}

void SelfShadow::WhenDisabled() {
    // Without a camera, the shadow map is still unused and can be kept.
    if (camera_) {
        // The camera goes first, because it still renders into the map.
        Destroy(&std::exchange(camera_, nullptr)->Owner());
        Destroy(std::exchange(shadowMap_, nullptr));
    }
    if (--gRunningShadows == 0) Material::Globals().DisableKeyword(kShadowKeyword);
}

// Covers a map that WhenDisabled kept because no camera had been created.
void SelfShadow::WhenDestroyed() { Destroy(shadowMap_); }
