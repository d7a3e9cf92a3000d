#include "developer/viewers/RenderTextureBlendTerrainLayerDataDebug.h"

#include "base/Format.h"
#include "engine/gizmos/GizmoPen.h"
#include "engine/ui/graphics/Text.h"
#include "map/file/MapModuleResourceMgr.h"
#include "map/geometry/Boxes.h"
#include "map/kernel/Map.h"
#include "map/layers/ground/RenderTextureBlendTerrainLayerData.h"

namespace Qelt::Map {

REGISTER_TYPE(RenderTextureBlendTerrainLayerDataDebug);

void RenderTextureBlendTerrainLayerDataDebug::Describe(Fields& fields) {
    fields.Field("showGizmo", &RenderTextureBlendTerrainLayerDataDebug::showGizmo);
}

void RenderTextureBlendTerrainLayerDataDebug::WhenCreated() {
    canvas_ = MapModuleResourceMgr::LoadGameObject(kLabelTemplate);
    if (!canvas_) return;
    label_ = canvas_->GetComponentBelow<Text>(Among::All);
    canvas_->SetActive(false);
}

void RenderTextureBlendTerrainLayerDataDebug::LateInFrame() {
    if (!label_) return;
    const auto ground = Map::currentMap() ? layerData.lock() : nullptr;
    canvas_->SetActive(ground != nullptr);
    if (ground) label_->SetText(Format("current lod: {0}, last lod: {1}", ground->currentLOD(), ground->lastLOD()));
}

void RenderTextureBlendTerrainLayerDataDebug::WhenDisabled() {
    Gizmo::WhenDisabled();
    if (canvas_) canvas_->SetActive(false);
}

void RenderTextureBlendTerrainLayerDataDebug::WhenDestroyed() { Destroy(canvas_); }

void RenderTextureBlendTerrainLayerDataDebug::DrawGizmos(GizmoPen& pen) {
    const auto ground = layerData.lock();
    if (!ground) return;
    const auto draw = [&](const Rect& viewport, Color color) {
        DrawCube(pen, Utils::ToVector3(viewport.Center()), viewport.Size(), color);
    };
    draw(ground->lastViewport(), Color::Cyan());
    if (Map::currentMap()) draw(Map::Current().viewport(), Color::Blue());
}

void RenderTextureBlendTerrainLayerDataDebug::DrawCube(GizmoPen& pen, Vector3 center, Vector2 size, Color color) {
    pen.WireBox({center, Utils::ToVector3(size)}, color);
}

}  // namespace Qelt::Map
