#pragma once

#include "engine/ui/graphics/Text.h"
#include "tests/support/PanelTest.h"

/// For the developer's displays: a user interface, under which a case can load the shipped world map.
class ShippedMapTest : public PanelTest {
protected:
    ~ShippedMapTest() override;

    /// Looks at the player's city.
    void LoadWorld();
    static void LookAt(float x, float z, float height);

    // These find an active object as a script does.
    static Ref<SceneObject> Named(std::string_view path);
    /// Taps the object, and runs the frame that shows what came of it.
    void TapOn(std::string_view path);
    /// The texts of all the labels at and below the object, one after the other.
    static std::string TextOf(std::string_view path);
};
