/*
 * Renders shadow casters into a texture with one camera and projects that texture back into the
 * scene from the same place. WhenEnabled creates the texture, then sets up the camera that fills
 * it and the projector whose material reads it. EachFrame only moves the object after its target.
 * WhenDisabled disconnects the texture and the material before it destroys them, but keeps the
 * camera and the projector for the next enabling.
 */
#include "rendering/shadows/TeskShadow.h"

#include "base/Format.h"
#include "base/Log.h"
#include "engine/maths/MathsFields.h"
#include "engine/scene/SceneObject.h"

REGISTER_TYPE(TeskShadow);

namespace {

constexpr float kRigNearClip = 0.01f;

}  // namespace

void TeskShadow::Describe(Fields& fields) {
    fields.Field("Size", &TeskShadow::Size);
    fields.Field("Depth", &TeskShadow::Depth);
    fields.Field("CameraLayerMask", &TeskShadow::CameraLayerMask);
    fields.Field("ProjectorLayerMask", &TeskShadow::ProjectorLayerMask);
    fields.Field("ShadowColor", &TeskShadow::ShadowColor);
    fields.Field("textureSize", &TeskShadow::textureSize);
    fields.Field("followTarget", &TeskShadow::followTarget);
    fields.Field("ShadowDir", &TeskShadow::ShadowDir);
    fields.Field("rayDirOffset", &TeskShadow::rayDirOffset);
    fields.Field("rayTarget", &TeskShadow::rayTarget);
    fields.Field("rayDistance", &TeskShadow::rayDistance);
    fields.Field("pCamera", &TeskShadow::pCamera);
    fields.Field("forceOn", &TeskShadow::forceOn);
}

void TeskShadow::WhenEnabled() {
    if (followTarget) {
        // The offset is in world space. With the target at (10, 0, 5) and this object at (10, 8,
        // 5), it is (0, 8, 0), and a target that moves to (12, 0, 5) puts this object at (12, 8,
        // 5).
        mFollowTargetOffsetPos = Owner().Position() - followTarget->Position();
        // As a child of the target, the object would also turn with it, and the shadow direction
        // would change.
        Owner().SetParent(nullptr, Keep::World);
    }
    fCamera = Owner().GetComponent<Camera>();
    if (!fCamera) return Log::Error(Format("TeskShadow needs a camera on \"{0}\"", Owner().Name()));
    // Must exist before both setup functions, which store it. It needs no depth buffer, because a
    // silhouette has no front or back.
    fRT = RenderTexture::Create("TeskShadow", textureSize, textureSize, {.depthBits = 0});
    SetUpCamera();
    SetUpProjector();
}

void TeskShadow::SetUpCamera() {
    fCamera->replacement = {Shader::Find("tesk/Shadow")};
    fCamera->clear = CameraClear::Color;
    // Texels without a caster stay fully transparent.
    fCamera->background = Color::Clear();
    fCamera->layerMask = CameraLayerMask;
    fCamera->orthographic = true;
    fCamera->orthographicSize = Size;
    fCamera->nearClip = kRigNearClip;
    fCamera->farClip = Depth;
    fCamera->depth = -10;
    fCamera->targetTexture = fRT;
    fCamera->SetEnabled(true);
}

void TeskShadow::SetUpProjector() {
    fMaterial = Material::Create(Shader::Find("tesk/Projector/Shadow"));
    fMaterial->SetColor(Material::kMainColor, ShadowColor);
    fMaterial->SetTexture(Material::kMainTexture, fRT);

    fProjector = Owner().GetOrAddComponent<Projector>();
    // Size, near plane and far plane must equal those of the camera, or the shadow would not line
    // up with its caster.
    fProjector->orthographicSize = Size;
    fProjector->nearClip = kRigNearClip;
    fProjector->farClip = Depth;
    // The texture is square.
    fProjector->aspectRatio = 1;
    // The projector takes the layers to skip, so the mask is inverted. A mask of 4 ignores every
    // layer except the one of bit 2.
    fProjector->ignoredLayers = ~ProjectorLayerMask;
    fProjector->material = fMaterial;
}

void TeskShadow::EachFrame() {
    if (followTarget) Owner().SetPosition(followTarget->Position() + mFollowTargetOffsetPos);
}

void TeskShadow::WhenDisabled() {
    if (fCamera) {
        fCamera->targetTexture = nullptr;
        fCamera->SetEnabled(false);
    }
    if (fProjector) fProjector->material = nullptr;
    Destroy(std::exchange(fRT, nullptr));
    Destroy(std::exchange(fMaterial, nullptr));
}
