#pragma once

#include "engine/scene/SceneObject.h"

namespace Qelt::Map {

/// The items that run the map tests. Each brings the camera to what its test has made, and a second tap puts that away
/// and brings the camera back to where it stood before any of them showed.
class TestTools final : public Component {
public:
    /// Needs the map.
    void AddItems();

private:
    void EachFrame() override;

    /// Notes where the camera stands as the first test begins, and puts it there again at the end of each.
    void KeepCamera(bool begins);
    void ShowResource(bool shown);
    void ShowCity(bool shown);
    void Follow(bool follows);
    void ShowVolcano(bool shown);

    Ref<SceneObject> city_;
    Ref<SceneObject> sphere_;
    Ref<SceneObject> volcanoPart_;
    int testsShown_ = 0;
    Vector3 cameraBefore_;
    float leastHeightBefore_ = 0;
};

}  // namespace Qelt::Map
