#include "rendering/materials/BGFXSea.h"

#include "core/log/D.h"
#include "engine/graphics/Camera.h"
#include "engine/graphics/assets/Material.h"
#include "engine/platform/Screen.h"
#include "engine/scene/SceneObject.h"

REGISTER_TYPE(BGFXSea);

void BGFXSea::Describe(Fields& fields) {
    fields.Field("depthShader", &BGFXSea::depthShader);
    fields.Field("depthMask", &BGFXSea::depthMask);
    fields.Field("needUpdate", &BGFXSea::needUpdate);
}

void BGFXSea::WhenEnabled() {
    _MainCamera = Owner().GetComponent<Camera>();
    if (!_MainCamera) return Qelt::D::Error("BGFXSea: {0} has no camera.", Owner().Path());
    _cam = Camera::CreateDisabled("celCamera");
    // This component's object may survive scene loads, so the camera must survive them too. `WhenDisabled` destroys the
    // camera.
    _cam->Owner().SurviveSceneLoads();
    depthRtt = RenderTexture::FromPool(Screen::Width(), Screen::Height(), RenderFormat::DepthOnly());
    _MainCamera->BeforeDraw().Add(Bind(this, &BGFXSea::DrawDepth));
}

void BGFXSea::WhenDisabled() {
    if (_MainCamera) _MainCamera->BeforeDraw().Remove(Bind(this, &BGFXSea::DrawDepth));
    if (_cam) Destroy(&std::exchange(_cam, nullptr)->Owner());
    // Clear the global texture. The pool may reuse it for another picture, which water shaders would read as depth.
    if (Material::Globals().GetTexture(kDepthMap) == depthRtt) Material::Globals().SetTexture(kDepthMap, nullptr);
    RenderTexture::ReturnToPool(std::exchange(depthRtt, nullptr));
}

void BGFXSea::DrawDepth() {
    if (!depthShader) return;
    _cam->CopyFrom(*_MainCamera);
    // The screen's aspect ratio may have changed since the texture was created.
    _cam->fixedAspect = _MainCamera->Aspect();
    _cam->layerMask = depthMask;
    _cam->clear = CameraClear::Color;
    _cam->background = Color::White();
    _cam->targetTexture = depthRtt;
    _cam->RenderWith(depthShader, ShaderSource::kRenderType);
    Material::Globals().SetTexture(kDepthMap, depthRtt);
    _cam->targetTexture = nullptr;
}
