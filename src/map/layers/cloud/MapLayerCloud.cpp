/*
 * Spawns short-lived clouds, or ground shadows while the camera is low, and unloads them once they
 * have ended. `Update` counts down to the next creation and then also sweeps out ended clouds.
 * Clouds and shadows are kept in separate lists, because `FeatureCloud` shifts only the clouds.
 * The caller's wish is stored apart from the enabled state, so a zoom change can switch the layer
 * off and on without overriding that wish.
 */
#include "map/layers/cloud/MapLayerCloud.h"

#include "base/Format.h"
#include "core/resources/ResourceMgr.h"
#include "engine/loop/Time.h"
#include "engine/maths/Random.h"
#include "map/kernel/Map.h"
#include "map/kernel/MapDef.h"

namespace Qelt::Map {
namespace {

constexpr float kCloudShadowHeight = 1;
constexpr float kFeatureMoveSpeed = 0.2f;
constexpr Vector2 kSecondsBetweenClouds{1, 2};
/// The range of distances between a new cloud and the camera's near plane.
constexpr Vector2 kCloudDistance{20, 40};

}  // namespace

void MapLayerCloud::SetLayerEnable(bool enable) {
    isWanted_ = enable;
    MapLayer::SetLayerEnable(enable && Map::Current().GetZoom() < ENABLE_LAYER_ZOOM_MAX);
}

void MapLayerCloud::SetZoom(float zoom) {
    MapLayer::SetLayerEnable(isWanted_ && zoom < ENABLE_LAYER_ZOOM_MAX);
    // The difference is 0, because `MapMgr::SetZoom` has already set the map's zoom. The clouds therefore do not move
    // here, which is intended.
    if (zoom < ENABLE_LAYER_ZOOM_MAX) FeatureCloud(zoom - Map::Current().GetZoom());
}

void MapLayerCloud::Update() {
    if (!LayerEnable()) return;
    createTimer_ -= Time::Delta();
    // The timer starts at 0, so the first update of an enabled layer creates a cloud at once.
    // While the layer is disabled, the timer stands still.
    if (createTimer_ > 0) return;
    createTimer_ = Random::Range(kSecondsBetweenClouds.x, kSecondsBetweenClouds.y);
    CreateCloud(Map::Current().GetZoom() < ENABLE_LAYER_ZOOM_MIN);
    RemoveEnd();
}

void MapLayerCloud::CreateCloud(bool isShadow) {
    const Ref<SceneObject> object = ResourceMgr::LoadGameObject(Format(MapDef::MAP_CLOUD_RES, "a"));
    // Calls the base version, so `isWanted_` keeps its value and `SetZoom` can enable the layer
    // again.
    if (!object) return MapLayer::SetLayerEnable(false);
    object->SetParent(layerNode());
    object->SetLocalPosition(isShadow ? CalcCloudPosStatic(kCloudShadowHeight) : CalcCloudPosDynamic());
    object->SetActive(true);
    const Ref<MapCloud> cloud = object->GetOrAddComponent<MapCloud>();
    cloud->SetZoom(Map::Current().GetZoom());
    (isShadow ? shadows_ : clouds_).push_back(cloud);
}

Vector3 MapLayerCloud::CalcCloudPosDynamic() {
    const Camera& camera = *Map::Current().camera();
    // With a near plane at 1, the depth lies between 21 and 41.
    const float depth = camera.nearClip + Random::Range(kCloudDistance.x, kCloudDistance.y);
    return camera.ViewportToWorld({Random::Value(), Random::Value(), depth});
}

Vector3 MapLayerCloud::CalcCloudPosStatic(float height) {
    const Rect area = Map::Current().GetViewportRect();
    return {Random::Range(area.x, area.XMax()), height, Random::Range(area.y, area.YMax())};
}

void MapLayerCloud::FeatureCloud(float deltaZoom) {
    // Converting to viewport coordinates and back is inexact and would move the clouds.
    if (deltaZoom == 0) return;
    const Camera& camera = *Map::Current().camera();
    for (const Ref<MapCloud>& cloud : clouds_) {
        if (!cloud) continue;
        const Vector3 seen = camera.WorldToViewport(cloud->Owner().Position());
        // The target keeps the cloud's own depth, so the cloud moves only across the screen. A
        // cloud at (0.5, 0.9) gets the direction (0, -1, 0), and a `deltaZoom` of 0.5 moves it by
        // 0.1 to (0.5, 0.8).
        const Vector3 inwards = (Vector3{0.5f, 0.5f, seen.z} - seen).Normalized();
        cloud->Owner().SetPosition(camera.ViewportToWorld(seen + inwards * (kFeatureMoveSpeed * deltaZoom)));
    }
}

void MapLayerCloud::RemoveEnd() {
    RemoveWhere([](const MapCloud& cloud) { return cloud.IsEnded; });
}

void MapLayerCloud::ClearObjects() {
    RemoveWhere([](const MapCloud&) { return true; });
}

void MapLayerCloud::RemoveWhere(bool (*isUnwanted)(const MapCloud& cloud)) {
    for (std::vector<Ref<MapCloud>>* list : {&clouds_, &shadows_}) {
        std::erase_if(*list, [&](const Ref<MapCloud>& cloud) {
            // Null references are dropped from the list too, but there is nothing to unload for
            // them.
            if (cloud && !isUnwanted(*cloud)) return false;
            if (cloud) ResourceMgr::Unload(cloud->Owner());
            return true;
        });
    }
}

}  // namespace Qelt::Map
