#pragma once

#include <array>
#include <span>
#include <vector>

#include "engine/maths/Vector3.h"
#include "engine/platform/Input.h"
#include "map/touch/ITouch.h"

namespace Qelt::Map {

using DeviceTouch = ITouch;

/// The fingers on the screen, in the order of their presses. A lifted finger stays in the list until the next input.
class DeviceInput final : public ITouchManagerImpl {
public:
    ~DeviceInput() override { UnRegisterTouch(); }

    int touchCount() const override { return static_cast<int>(touches_.size()); }
    ITouch& GetTouch(int index) override { return touches_.at(index); }
    void RegisterTouch() override;
    /// Also removes all touches, because `InputMgr` would no longer report their release.
    void UnRegisterTouch() override;

    /// Always returns false, so that later handlers get the touches too.
    bool ActionTouchState(std::span<const Touch> touches);

private:
    std::vector<DeviceTouch> touches_;
    bool isRegistered_ = false;
};

struct TouchSimulator : ITouch {
    /// True while the touch exists, including the frame of its release.
    bool active = false;
    /// Game seconds between the touch's last two points.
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

    /// Must be called in each frame first for touch 0, and then for the other touches that are in use. Always returns
    /// false.
    bool ActionTouchState(Vector3 mousePosition, Vector2 mouseDelta, int fingerID, int touchState);

private:
    void BeginFrame();

    std::array<TouchSimulator, 3> touches_;
    std::vector<int> listed_;
    /// The touches that end in this frame.
    std::vector<int> ending_;
    bool isRegistered_ = false;
};

/// Combines the device's touches and the mouse wheel. The left mouse button counts as a touch of the device. Each notch
/// of the wheel is simulated by a touch that lasts one frame, followed by a frame without a touch. Notches that are
/// pending while the device has a touch are discarded.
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
