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
    // It ends with this component, whose own camera may outlive the scene.
    _cam->Owner().SurviveSceneLoads();
    depthRtt = RenderTexture::Borrow(Screen::Width(), Screen::Height(), RenderFormat::DepthOnly());
    _MainCamera->AboutToDraw().Add(Bind(this, &BGFXSea::DrawDepth));
}

void BGFXSea::WhenDisabled() {
    if (_MainCamera) _MainCamera->AboutToDraw().Remove(Bind(this, &BGFXSea::DrawDepth));
    if (_cam) Destroy(&std::exchange(_cam, nullptr)->Owner());
    // Whoever borrows the texture next would otherwise draw into the water's map.
    if (Material::Globals().GetTexture(kDepthMap) == depthRtt) Material::Globals().SetTexture(kDepthMap, nullptr);
    RenderTexture::GiveBack(std::exchange(depthRtt, nullptr));
}

void BGFXSea::DrawDepth() {
    if (!depthShader) return;
    _cam->CopyFrom(*_MainCamera);
    // The map must still cover the picture when the screen has taken another shape.
    _cam->fixedAspect = _MainCamera->Aspect();
    _cam->layerMask = depthMask;
    _cam->clear = CameraClear::Color;
    _cam->background = Color::White();
    _cam->targetTexture = depthRtt;
    _cam->RenderWith(depthShader, ShaderSource::kRenderType);
    Material::Globals().SetTexture(kDepthMap, depthRtt);
    _cam->targetTexture = nullptr;
}
