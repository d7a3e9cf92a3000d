#pragma once

#include <array>
#include <span>
#include <vector>

#include "engine/maths/Vector3.h"
#include "engine/platform/Input.h"
#include "map/touch/ITouch.h"

namespace Qelt::Map {

using DeviceTouch = ITouch;

/// The fingers on the screen, in the order in which they were pressed. A lifted finger stays in the list until the
/// input of the next frame.
class DeviceInput final : public ITouchManagerImpl {
public:
    ~DeviceInput() override { UnRegisterTouch(); }

    int touchCount() const override { return static_cast<int>(touches_.size()); }
    ITouch& GetTouch(int index) override { return touches_.at(index); }
    void RegisterTouch() override;
    /// Also removes all touches, because `InputMgr` does not report their release any more.
    void UnRegisterTouch() override;

    /// Returns false, so that later handlers of `InputMgr` also receive the touches.
    bool ActionTouchState(std::span<const Touch> touches);

private:
    std::vector<DeviceTouch> touches_;
    bool isRegistered_ = false;
};

struct TouchSimulator : ITouch {
    /// True while the touch exists, including the frame of its release.
    bool active = false;
    /// The game time in seconds between the last two points of the touch.
    float deltaTime = 0;
    double lastValueSetTime = 0;
};

/// Three simulated touches, one for each mouse button. The mouse wheel also uses the last one.
class InputSimulator final : public ITouchManagerImpl {
public:
    static constexpr int kWheelFinger = 2;
    enum ButtonState { kIdle, kPressed, kHeld, kReleased };

    InputSimulator();
    ~InputSimulator() override { UnRegisterTouch(); }

    int touchCount() const override { return static_cast<int>(listed_.size()); }
    ITouch& GetTouch(int index) override { return touches_[listed_.at(index)]; }
    void RegisterTouch() override;
    void UnRegisterTouch() override;

    /// In each frame, must be called first for touch 0 and then for the other touches that are in use. Returns false.
    bool ActionTouchState(Vector3 mousePosition, Vector2 mouseDelta, int fingerID, int touchState);

private:
    void BeginFrame();

    std::array<TouchSimulator, 3> touches_;
    std::vector<int> listed_;
    /// The indices of the touches that end in this frame.
    std::vector<int> ending_;
    bool isRegistered_ = false;
};

/// Combines the device's touches and the mouse wheel. The left mouse button counts as a touch of the device. For each
/// notch of the wheel, simulates a touch that lasts one frame, followed by a frame without a touch. Discards pending
/// notches while the device has a touch.
class MouseAndTouches final : public ITouchManagerImpl {
public:
    int touchCount() const override { return fingers_.touchCount() + mouse_.touchCount(); }
    ITouch& GetTouch(int index) override;
    void Update() override;
    void RegisterTouch() override { fingers_.RegisterTouch(); }
    void UnRegisterTouch() override { fingers_.UnRegisterTouch(); }

private:
    DeviceInput fingers_;
    InputSimulator mouse_;
    float pendingNotches_ = 0;
    bool lastFrameHadTouch_ = true;
};

}  // namespace Qelt::Map
