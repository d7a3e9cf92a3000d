#pragma once

#include "engine/ui/controls/Toggle.h"

// The panels that show or hide something by a toggle.
namespace Qelt::TechArtTool {

class UIDebugVisibilityBase : public Component {
public:
    static void Describe(Fields& fields);

    /// The first toggle below, unless the template names another.
    Ref<Toggle> uiToggle;

    /// Answers a change of the toggle.
    void Do();
    /// The base has nothing to show.
    virtual void ForceState(bool /*visible*/) {}
};

/// Shows or hides what grows on the map, tile by tile.
class UIDebugFront final : public UIDebugVisibilityBase {
public:
    void ForceState(bool visible) override;
};

/// Shows or hides what is planted round the cities, in a layer of its own. It shares the toggle of `UIDebugFront`.
class UIDebugDecoration final : public UIDebugVisibilityBase {
public:
    void ForceState(bool visible) override;
};

class UIDebugGround final : public UIDebugVisibilityBase {
public:
    void ForceState(bool visible) override;
};

class UIDebugRail final : public UIDebugVisibilityBase {
public:
    void ForceState(bool visible) override;
};

/// Shows or hides the ring around the map, for which it also has two other looks.
class UIDebugCrater final : public UIDebugVisibilityBase {
public:
    static void Describe(Fields& fields);

    void ForceState(bool visible) override;
    /// Gives the ring look 1 or 2. Any other number, or a map without a ring, changes nothing.
    static void SetCrater(int index);
    void Btn_SelectCrater1() { SetCrater(1); }
    void Btn_SelectCrater2() { SetCrater(2); }
};

/// Shows or hides the main screen, if somebody has registered one.
class UIDebugUI final : public UIDebugVisibilityBase {
public:
    void ForceState(bool visible) override;
};

/// Only a mark on an object: it does nothing.
class ComponentAssetCrater final : public Component {};

}  // namespace Qelt::TechArtTool
