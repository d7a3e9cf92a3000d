#include "developer/viewers/NPCRegionViewer.h"

#include "base/Format.h"
#include "base/Immortal.h"
#include "base/Log.h"
#include "developer/viewers/RegionPlanes.h"
#include "map/kernel/Map.h"

namespace Qelt::Map {
namespace {

constexpr float kLevelAlpha = 0.65f;
/// Moves the planes towards the map's camera, which looks down at 45 degrees. The planes are then above the ground, but
/// appear at almost the same place on the screen.
constexpr Vector3 kLevelLift{0, 15, -15};

Immortal<std::optional<RegionPlanes>> gLevelPlanes;

}  // namespace

void NPCRegionViewer::Create(std::span<const int> regionLevels, int regionMaxLevel, float regionWidth,
                             float regionHeight, Color lighterColor, Color darkerColor, bool /*showText*/) {
    const Map* const map = Map::currentMap();
    if (!map) return;
    const Vector2 regionSize{regionWidth, regionHeight};
    const auto regions = RegionPlanes::CountRegions({map->mapWidth(), map->mapHeight()}, regionSize);
    if (!regions || !RegionPlanes::MayShow(*regions)) return;
    if (std::ssize(regionLevels) < regions->x * regions->y) {
        return Log::Error(
            Format("{0} levels are too few for {1} by {2} regions", regionLevels.size(), regions->x, regions->y));
    }

    RegionPlanes& planes = gLevelPlanes->emplace("NPC region viewer", "tesk/ColorTransparent", regionSize);
    for (int y = 0; y < regions->y; ++y) {
        for (int x = 0; x < regions->x; ++x) {
            const int level = regionLevels[y * regions->x + x];
            const float darkness = static_cast<float>(level) / static_cast<float>(std::max(regionMaxLevel, 1));
            planes.Add(x, y, planes.CenterOf(x, y, /*height=*/0) + kLevelLift, level,
                       Lerp(lighterColor, darkerColor, darkness).WithAlpha(kLevelAlpha));
        }
    }
}

void NPCRegionViewer::OnDestroy() { gLevelPlanes->reset(); }

void NPCRegionViewer::SetVisible(bool visible) {
    if (*gLevelPlanes) (*gLevelPlanes)->SetVisible(visible);
}

bool NPCRegionViewer::visible() { return *gLevelPlanes && (*gLevelPlanes)->visible(); }

}  // namespace Qelt::Map
