#pragma once

#include <optional>

#include "engine/scene/SceneObject.h"

namespace Qelt::Map {

/// The list items that run the map tests. Each item moves the camera to its test. A second tap ends the test and moves
/// the camera back.
class TestTools final : public Component {
public:
    /// Needs a loaded map.
    void AddItems();

private:
    void EachFrame() override;

    bool IsAnyShown() const;
    /// Saves the camera's position if no other test is running. Call it before the new test's object exists.
    void SaveCamera();
    void RestoreCamera();
    /// Moves the camera to free ground near the look-at point and returns the position. If there is none, shows a toast
    /// and returns nothing.
    std::optional<Vector3> FlyToFreeGround(float radius);
    void ShowResource(bool shown);
    void ShowCity(bool shown);
    void Follow(bool follows);
    void ShowVolcano(bool shown);

    // The following four objects are shown by the list items. An object is null while its item is switched off, except
    // `volcanoPart_`, which is only hidden.

    Ref<SceneObject> spot_;
    Ref<SceneObject> city_;
    Ref<SceneObject> sphere_;
    Ref<SceneObject> volcanoPart_;
    Vector3 cameraBefore_;
    float minimumHeightBefore_ = 0;
};

}  // namespace Qelt::Map
