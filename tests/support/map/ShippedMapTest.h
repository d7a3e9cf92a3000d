#pragma once

#include "engine/ui/graphics/Text.h"
#include "tests/support/PanelTest.h"

/// A test with a user interface that can load the shipped map.
class ShippedMapTest : public PanelTest {
protected:
    ~ShippedMapTest() override;

    /// Loads the shipped map. The camera looks at the player's city.
    void LoadWorld();
    static void LookAt(float x, float z, float height);

    // Paths are as in scripts, and find only active objects.
    static Ref<SceneObject> Named(std::string_view path);
    /// Taps the object and runs one more frame.
    void TapOn(std::string_view path);
    /// Returns the texts of all active labels at and below the object, one after the other.
    static std::string TextOf(std::string_view path);
};
