#include "developer/overlay/panels/FigurePanels.h"

#include <cmath>

#include "base/Format.h"
#include "developer/flags/DevelopTools.h"
#include "developer/flags/LocalAddress.h"
#include "engine/device/Device.h"
#include "engine/graphics/Camera.h"
#include "engine/loop/Application.h"
#include "map/camera/MapCameraMgr.h"
#include "map/hosts/MapMgr.h"
#include "net/link/GameTime.h"

namespace Qelt::TechArtTool {

REGISTER_TYPE(UIDebugFPS);
REGISTER_TYPE(UIDebugDrawCall);
REGISTER_TYPE(UIDebugCameraHeight);
REGISTER_TYPE(UIDebugIP);
REGISTER_TYPE(UIDebugPing);
REGISTER_TYPE(UIDebugVersion);
REGISTER_TYPE(UIDebugServer);
REGISTER_TYPE(UIDebugFov);

void FigurePanel::Describe(Fields& fields) { fields.Field("txtValue", &FigurePanel::txtValue); }

void SharePanel::Describe(Fields& fields) {
    FigurePanel::Describe(fields);
    fields.Field("txtVaslueMax", &SharePanel::txtVaslueMax);
}

void SharePanel::Show(std::string value, const std::string& max) {
    txtValue->SetText(std::move(value));
    txtVaslueMax->SetText(" / " + max);
}

void UIDebugFPS::FirstFrame() { fps = Owner().AddComponent<FPSCounter>(); }

void UIDebugFPS::EachFrame() {
    txtValue->SetColor(fps->color);
    Show(fps->fpsText, ToText(Application::FrameCap().value_or(-1)));
}

void UIDebugDrawCall::FirstFrame() {
    drawCall = Owner().AddComponent<DrawCallCounter>();
    drawCall->goRoot = Map::MapMgr::MapRoot();
}

void UIDebugDrawCall::EachFrame() {
    txtValue->SetColor(drawCall->color);
    Show(ToText(drawCall->drawcalls), ToText(drawCall->rendererCount));
}

void UIDebugCameraHeight::Describe(Fields& fields) {
    SharePanel::Describe(fields);
    fields.Field("txtCurrentLOD", &UIDebugCameraHeight::txtCurrentLOD);
}

void UIDebugCameraHeight::EachFrame() {
    using Map::MapMgr;
    const double height = std::nearbyint(Map::MapCameraMgr::currentCameraHeight() * 100.0) / 100;
    Show(ToText(height), ToText(MapMgr::GetMapCameraMaxHeight()));
    // `CurrentLod` logs an error if no map is loaded.
    txtCurrentLOD->SetText(Format(" (LOD : {0})", MapMgr::IsLoaded() ? MapMgr::CurrentLod() : 0));
}

std::string UIDebugIP::GetIpAddress() { return LocalAddress::LookUp(); }

void UIDebugIP::FirstFrame() { StartTask(FindAddress()); }

Task UIDebugIP::FindAddress() { m_Ip = co_await LocalAddress::LookUpInBackground(); }

void UIDebugPing::EachFrame() { txtValue->SetText(ToText(GameTime::Delay)); }

void UIDebugVersion::EachFrame() { txtValue->SetText(Device::Facts().appVersion); }

void UIDebugServer::EachFrame() { txtValue->SetText(DevelopTools::Server); }

void UIDebugFov::EachFrame() {
    const std::span<const Ref<Camera>> enabled = Camera::InDrawingOrder();
    if (!enabled.empty()) txtValue->SetText(ToText(enabled.front()->fieldOfView));
}

}  // namespace Qelt::TechArtTool
