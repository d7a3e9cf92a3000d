#pragma once

#include "engine/ui/controls/Toggle.h"

// Panels with a toggle that shows or hides something.
namespace Qelt::TechArtTool {

class UIDebugVisibilityBase : public Component {
public:
    static void Describe(Fields& fields);

    /// If empty, the first active toggle at or below this object is used.
    Ref<Toggle> uiToggle;

    /// Called when the toggle changes.
    void Do();
    /// Shows or hides the objects that the panel controls.
    virtual void ForceState(bool /*visible*/) {}
};

/// Shows or hides the map's front layer: trees, rocks and hills.
class UIDebugFront final : public UIDebugVisibilityBase {
public:
    void ForceState(bool visible) override;
};

/// Shows or hides the map's decoration layer. Shares a toggle with `UIDebugFront`, because both layers contain plants.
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

/// Shows or hides the ring around the map, or replaces the ring's model.
class UIDebugCrater final : public UIDebugVisibilityBase {
public:
    static void Describe(Fields& fields);

    void ForceState(bool visible) override;
    /// Replaces the ring's model by model 1 or 2. Does nothing for other numbers or if the map has no ring.
    static void SetCrater(int index);
    void Btn_SelectCrater1() { SetCrater(1); }
    void Btn_SelectCrater2() { SetCrater(2); }
};

/// Shows or hides the main screen, if it is loaded.
class UIDebugUI final : public UIDebugVisibilityBase {
public:
    void ForceState(bool visible) override;
};

/// Not used.
class ComponentAssetCrater final : public Component {};

}  // namespace Qelt::TechArtTool
