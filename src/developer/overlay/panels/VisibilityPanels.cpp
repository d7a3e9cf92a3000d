#include "developer/overlay/panels/VisibilityPanels.h"

#include "game/screens/bars/UIMain.h"
#include "map/hosts/MapMgr.h"
#include "map/kernel/MapDef.h"
#include "map/layers/border/CircleBorderLayer.h"

namespace Qelt::TechArtTool {

REGISTER_TYPE(UIDebugVisibilityBase);
REGISTER_TYPE(UIDebugFront);
REGISTER_TYPE(UIDebugDecoration);
REGISTER_TYPE(UIDebugGround);
REGISTER_TYPE(UIDebugRail);
REGISTER_TYPE(UIDebugCrater);
REGISTER_TYPE(UIDebugUI);
REGISTER_TYPE(ComponentAssetCrater);

using Map::MapMgr;
namespace MapDef = Map::MapDef;

namespace {

constexpr const char* kCraterTemplates[] = {"Assets/Vt6/Res/Map/MapCrater/Prefab/WLD_Crater_A_lod0.prefab",
                                            "Assets/Vt6/Res/Map/MapCrater/Prefab/WLD_Crater_B_lod0.prefab"};

}  // namespace

void UIDebugVisibilityBase::Describe(Fields& fields) {
    fields.Field("uiToggle", &UIDebugVisibilityBase::uiToggle);
    fields.Operation("Do", &UIDebugVisibilityBase::Do);
}

void UIDebugVisibilityBase::Do() {
    if (!uiToggle) uiToggle = Owner().GetComponentBelow<Toggle>(Among::Active);
    ForceState(uiToggle->IsOn());
}

void UIDebugFront::ForceState(bool visible) { MapMgr::SetLayerVisible(MapDef::MAP_LAYER_NODE_FRONT, visible); }

void UIDebugDecoration::ForceState(bool visible) {
    MapMgr::SetLayerVisible(MapDef::MAP_LAYER_NODE_DECORATION, visible);
}

void UIDebugGround::ForceState(bool visible) { MapMgr::SetLayerVisible(MapDef::MAP_LAYER_NODE_GROUND, visible); }

void UIDebugRail::ForceState(bool visible) { MapMgr::SetLayerVisible(MapDef::MAP_LAYER_NODE_RAILWAY, visible); }

void UIDebugCrater::Describe(Fields& fields) {
    UIDebugVisibilityBase::Describe(fields);
    fields.Operation("Btn_SelectCrater1", &UIDebugCrater::Btn_SelectCrater1);
    fields.Operation("Btn_SelectCrater2", &UIDebugCrater::Btn_SelectCrater2);
}

void UIDebugCrater::ForceState(bool visible) { MapMgr::SetLayerVisible(MapDef::MAP_LAYER_NODE_CIRCLE_BORDER, visible); }

void UIDebugCrater::SetCrater(int index) {
    if (index < 1 || index > std::ssize(kCraterTemplates)) return;
    const auto* border = MapMgr::GetMapLayer<Map::MapLayerCircleBorder>(MapDef::MAP_LAYER_NODE_CIRCLE_BORDER);
    const std::optional<std::string> current = border ? border->GetBorderPrefabPath() : std::nullopt;
    if (current) MapMgr::ReplacePrefab(*current, kCraterTemplates[index - 1]);
}

void UIDebugUI::ForceState(bool visible) {
    const Ref<::UI::UIMain> mainScreen = ::UI::UIMain::I();
    if (mainScreen && mainScreen->IsLoaded()) mainScreen->gameObject()->SetActive(visible);
}

}  // namespace Qelt::TechArtTool
