/*
 * Maps layer names to their fixed numbers and puts whole object trees on one layer.
 */
#include "engine/scene/Layers.h"

#include <utility>

namespace {

/// Do not change the numbers, because templates and layer masks contain them.
constexpr std::pair<std::string_view, int> kLayers[] = {
    {"Default", 0},          {"UI", 5},          {"Ground", 8},
    {"Terrain", 9},          {"BattleArea", 10}, {"RenderToTexture", 11},
    {"camera_collider", 12}, {"UIModel", 13},    {"Entity", 14},
    {"Bullet", 15},          {"Soldier", 18},    {"Formation", 19},
};

}  // namespace

// The spelling must match exactly: "UI" gives 5, "ui" gives nothing.
std::optional<int> Layers::NumberOf(std::string_view name) {
    for (const auto& [layerName, number] : kLayers) {
        if (layerName == name) return number;
    }
    return std::nullopt;
}

void Layers::SetRecursively(SceneObject& object, int layer, Among among) {
    object.SetLayer(layer);
    for (int i = 0; i < object.ChildCount(); ++i) {
        // `Among::Active` skips an inactive child with everything below it. The child's own flag
        // decides, so this also works below an inactive object.
        if (among == Among::All || object.Child(i).IsActiveItself()) SetRecursively(object.Child(i), layer, among);
    }
}
