/*
 * Photographs a single scene object with a disabled orthographic camera that sees one layer and
 * draws on request. `Render` chooses the target texture, fits the camera to the bounds, puts the
 * object on that layer, draws it and restores its layers. The parts created here hang below one
 * root object. The static functions read a finished picture back and place it on black.
 */
#include "map/quads/RenderObjectToTexture.h"

#include "engine/graphics/Graphics.h"
#include "engine/graphics/assets/PictureFile.h"
#include "engine/scene/Layers.h"
#include "engine/storage/Files.h"
#include "map/kernel/SceneUtils.h"
#include "map/models/GameObjectBoundsCalculator.h"

namespace Qelt::Map {
namespace {

int RenderToTextureLayer() { return Layers::NumberOf("RenderToTexture").value(); }

// Multiplying a colour by its alpha equals blending it over black: a red of 200 with alpha 128
// becomes about 100. The alpha must be overwritten last, since the multiplication needs it.
Picture ReadOnBlack(RenderTexture& texture) {
    Picture picture = Graphics::Read(texture);
    for (Color32& pixel : picture.Pixels()) {
        pixel = Premultiplied(pixel);
        pixel.a = 255;
    }
    return picture;
}

}  // namespace

RenderObjectToTexture::RenderObjectToTexture(Ref<Camera> camera, Ref<SceneObject> parent)
    : root_(SceneObject::Create("RenderObjectToTexture")), camera_(camera) {
    root_->SetParent(parent, Keep::World);
    if (!camera_) camera_ = CreatePart("Camera")->AddComponent<Camera>();
    camera_->SetEnabled(false);
    camera_->layerMask = 1 << RenderToTextureLayer();
    camera_->orthographic = true;
    camera_->clear = CameraClear::Color;
    camera_->background = {0, 0, 0, 0};
    camera_->nearClip = 0.1f;
    camera_->farClip = 100000;
    camera_->depth = 1;
    CreateReplacementCamera();
}

Ref<SceneObject> RenderObjectToTexture::CreatePart(std::string name) const {
    const Ref<SceneObject> part = SceneObject::Create(std::move(name));
    part->SetParent(root_);
    return part;
}

void RenderObjectToTexture::CreateLight() {
    light_ = CreatePart("Light")->AddComponent<Light>();
    light_->color = Color32{233, 212, 166, 255}.ToColor();
    light_->Owner().SetPosition({424.6f, 10.6f, 63.9f});
    light_->Owner().SetEulerAngles({66.703f, -56.319f, 16.689f});
}

void RenderObjectToTexture::CreateReplacementCamera() {
    replacementCamera_ = CreatePart("Replacement Camera")->AddComponent<Camera>();
    replacementCamera_->SetEnabled(false);
}

void RenderObjectToTexture::Render(SceneObject& object, const Shot& shot) {
    if (shot.hasLight && !light_) CreateLight();
    if (shot.hasLight) light_->SetEnabled(true);
    if (!shot.target) SetRenderTextureSize(textureSize, textureSize);
    camera_->targetTexture = shot.target ? shot.target : renderTexture_;
    camera_->targetTexture->SetWrap(TextureWrap::Clamp);

    // An override is ignored only if its size is zero in all three axes. One that is flat in a
    // single axis is used as it stands.
    const Bounds bounds = shot.overrideBounds.size != Vector3::Zero()
                              ? shot.overrideBounds
                              : GameObjectBoundsCalculator::CalculateBounds(object, /*resetTransform=*/false);
    SetCameraPosition(bounds.center, bounds.size.x, shot.renderFront ? bounds.size.y : bounds.size.z,
                      shot.cameraExtraDistance, shot.renderFront);

    LayerHelper::BeginSetLayerRecursively(object, RenderToTextureLayer());
    camera_->Render();
    if (shot.useReplacementCamera) RenderReplacement();
    LayerHelper::RestoreLayerRecursively(object);
    if (shot.hasLight) light_->SetEnabled(false);
}

void RenderObjectToTexture::RenderReplacement() {
    replacementCamera_->CopyFrom(*camera_);
    // This must follow `CopyFrom`, which would bring back the clearing of the first camera and so
    // erase the first picture.
    replacementCamera_->clear = CameraClear::Nothing;
    if (const Ref<Shader> shader = Shader::Find("Plivet/ReplacementShader")) replacementCamera_->RenderWith(shader);
}

void RenderObjectToTexture::SetRenderTextureSize(int width, int height) {
    if (renderTexture_ && renderTexture_->Width() == width && renderTexture_->Height() == height) return;
    // The old texture is destroyed when the size changes, so callers must fetch `renderTexture()`
    // again after that.
    Destroy(std::exchange(renderTexture_, RenderTexture::Create("RenderObjectToTexture", width, height)));
}

void RenderObjectToTexture::SetCameraPosition(Vector3 center, float objectWidth, float objectHeight,
                                              float cameraDistance, bool renderFront) {
    // Avoid a division by 0. If the width or the height is 0, the picture is empty anyway.
    const bool hasExtent = objectWidth > 0 && objectHeight > 0;
    // The orthographic size is half the visible height. Seen from above, bounds of 20 x 5 x 10
    // give a size of 5 and an aspect of 2, so the picture covers 20 by 10 units.
    camera_->orthographicSize = hasExtent ? objectHeight / 2 : 1;
    camera_->fixedAspect = hasExtent ? objectWidth / objectHeight : 1;
    const Vector3 side = renderFront ? Vector3::Forward() : Vector3::Up();
    camera_->Owner().SetPosition(center + side * cameraDistance);
    // The up vector must not be parallel to the view direction. The view from above looks along
    // -y, so it uses +z as up.
    camera_->Owner().SetRotation(Quaternion::LookRotation(-side, renderFront ? Vector3::Up() : Vector3::Forward()));
}

Ref<Texture> RenderObjectToTexture::ToTexture2D(RenderTexture& texture) {
    return Texture::Create("RenderObjectToTexture", ReadOnBlack(texture), TextureFilter::Linear);
}

Status RenderObjectToTexture::SaveTexture(RenderTexture& texture, const std::string& path) {
    return Files::Write(path, PictureFile::EncodePng(ReadOnBlack(texture)));
}

// Destroying the root also destroys the parts below it. A picture that is needed for longer must
// be copied with `ToTexture2D` first.
void RenderObjectToTexture::OnDestroy() {
    Utils::DestroyGameObject(std::exchange(renderTexture_, nullptr));
    Utils::DestroyGameObject(std::exchange(root_, nullptr));
}

}  // namespace Qelt::Map
