#pragma once

#include "engine/scene/SceneObject.h"

namespace Qelt::Map {

/// The items that run the map tests. Each brings the camera to what its test has made, and a second tap puts that away.
class TestTools final : public Component {
public:
    /// Needs the map.
    void AddItems();

private:
    void ShowResource(bool shown);
    void ShowCity(bool shown);
    void Follow(bool follows);
    void ShowVolcano(bool shown);

    Ref<SceneObject> city_;
    Ref<SceneObject> sphere_;
    Ref<SceneObject> volcanoPart_;
    /// Where the camera stood when it began to follow.
    Vector3 cameraBefore_;
};

}  // namespace Qelt::Map
