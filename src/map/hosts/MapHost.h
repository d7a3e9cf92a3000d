#pragma once

#include "engine/maths/Vector3.h"
#include "engine/scene/Component.h"

namespace Qelt::Map {

/// The base of components that load and update the world map. A host loads the map in its first frame and updates it in
/// each frame, until another host loads a map. Destroying the host does not unload the map.
///
/// Keys for developers: P shakes the camera. Z flies to the middle of the map, alternately to a great and to a low
/// height. C moves the camera down to an almost horizontal view, and back. M flies to a corner. G shows or hides the
/// obstacles. The middle button places a resource spot.
class MapHost : public Component {
public:
    static constexpr char kMapFile[] = "Assets/Res/Map/MapData/mapData.bytes";

    /// Loads the map. If that fails, logs an error, and the host stays inactive.
    virtual void LoadMap() = 0;
    virtual void UpdateMap() = 0;
    /// Must move the camera, because `MapCameraMgr` only computes the camera's position.
    virtual void OnCameraPositionChanging(Vector3 lookAtPosition, float cameraHeight, float zoom) = 0;

    /// Flies to the middle of the map. The camera's new height is the maximum if `zoomToMax` is true, else the minimum
    /// that is allowed outside cities.
    static void Zoom(bool zoomToMax);
    /// Called when the camera has returned from the tilt that the key C starts.
    void OnZoomFinish();

    void FirstFrame() override { LoadMap(); }
    void EachFrame() override;

protected:
    /// Called when the host has loaded its map. Makes this host the only one that updates the map and moves the camera.
    void BecomeActive();
    virtual void ShowObstacles(bool /*visible*/) {}

private:
    void ReadDeveloperKeys();
    void ToggleCurveZoom();

    bool isObstacleVisible_ = false;
    bool zoomToMax_ = false;

    // Static, because the camera and its tilt outlive the host.

    /// True while the camera returns from its tilt.
    static inline bool isTiltEnding_ = false;
    static inline float minimumHeightBefore_ = 0;
};

/// Loads the whole map through `MapMgr`.
class MapOffline final : public MapHost {
public:
    static constexpr char kEntityTemplate[] = "Assets/Vt6/Res/Map/WorldMap/Soldier/NpcTroops/NpcBoss_lod0.prefab";

    /// Puts a copy of `kEntityTemplate` on the map. Does nothing if no map is loaded or the template is missing.
    static void CreateEntity(Vector3 pos);

    void LoadMap() override;
    void UpdateMap() override;
    void OnCameraPositionChanging(Vector3 lookAtPosition, float cameraHeight, float zoom) override;

private:
    void ShowObstacles(bool visible) override;
};

}  // namespace Qelt::Map
