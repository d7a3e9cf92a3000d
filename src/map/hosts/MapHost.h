#pragma once

#include "engine/maths/Vector3.h"
#include "engine/scene/Component.h"

namespace Qelt::Map {

/// Loads the world map in its first frame and drives it from then on. The map stays when its host goes.
///
/// Keys for developers: P shakes the camera, Z flies to the top and back, C tilts down to the ground and back, M
/// flies to a corner, and G shows the obstacles. The middle button places a resource spot.
class MapHost : public Component {
public:
    static constexpr char kMapFile[] = "Assets/Res/Map/MapData/mapData.bytes";

    /// A map that cannot be loaded is logged, and the host then does nothing.
    virtual void LoadMap() = 0;
    virtual void UpdateMap() = 0;
    /// Brings the camera there: `MapCameraMgr` moves nothing itself.
    virtual void OnCameraPositionChanging(Vector3 lookAtPosition, float cameraHeight, float zoom) = 0;

    /// Flies to the middle of the map, at the greatest height or at the least.
    static void Zoom(bool zoomToMax);
    /// Called when the camera has come back from its tilt.
    void OnZoomFinish();

    void FirstFrame() override { LoadMap(); }
    void EachFrame() override;

protected:
    /// Called when the host has loaded its map: it drives the map and moves the camera until another host does so.
    void BecomeActive();
    virtual void ShowObstacles(bool /*visible*/) {}

private:
    void ReadDeveloperKeys();
    void ToggleCurveZoom();

    bool isObstacleVisible_ = false;
    bool zoomToMax_ = false;

    // Shared, because the camera and its tilt outlast a host.
    /// Whether the camera rises from its tilt.
    static inline bool isComingBack_ = false;
    static inline float leastHeightBefore_ = 0;
};

/// Hosts the whole map, through `MapMgr`.
class MapOffline final : public MapHost {
public:
    static constexpr char kEntityTemplate[] = "Assets/Vt6/Res/Map/WorldMap/Soldier/NpcTroops/NpcBoss_lod0.prefab";

    /// Puts a figure on the map, if its template is there.
    static void CreateEntity(Vector3 pos);

    void LoadMap() override;
    void UpdateMap() override;
    void OnCameraPositionChanging(Vector3 lookAtPosition, float cameraHeight, float zoom) override;

private:
    void ShowObstacles(bool visible) override;
};

}  // namespace Qelt::Map
