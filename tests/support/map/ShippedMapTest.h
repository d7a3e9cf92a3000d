#pragma once

#include "engine/ui/graphics/Text.h"
#include "tests/support/PanelTest.h"

/// A test with a user interface that can load the shipped map.
class ShippedMapTest : public PanelTest {
protected:
    ~ShippedMapTest() override;

    /// The camera looks at the player's city.
    void LoadWorld();
    static void LookAt(float x, float z, float height);

    // These find an active object by a path, like scripts.
    static Ref<SceneObject> Named(std::string_view path);
    /// Taps the object and runs one frame.
    void TapOn(std::string_view path);
    /// Returns the texts of all active labels at and below the object, one after the other.
    static std::string TextOf(std::string_view path);
};
