/*
 * Produces touches from fingers on the screen and from the mouse. The finger source updates its
 * list at each report of `InputMgr`, while the mouse source fills fixed slots, one for each finger
 * ID. The combined source lists the fingers first. Its `Update` feeds the mouse source and turns
 * wheel movement into touches that last one frame.
 */
#include "map/touch/TouchSources.h"

#include <algorithm>
#include <utility>

#include "engine/loop/Time.h"
#include "engine/ui/pointer/UiHits.h"
#include "ui/input/InputMgr.h"

namespace Qelt::Map {

void DeviceInput::RegisterTouch() {
    isRegistered_ = true;
    InputMgr::RegisterMultiPointTouch("DeviceInput", [this](const auto& touches) { return ActionTouchState(touches); });
}

void DeviceInput::UnRegisterTouch() {
    if (std::exchange(isRegistered_, false)) InputMgr::UnRegisterMultiPointTouch("DeviceInput");
    touches_.clear();
}

bool DeviceInput::ActionTouchState(std::span<const Touch> touches) {
    // A lifted finger stays in the list with `Release` until the next report, so that readers can
    // see it. The other touches then count as dead until this report names them again.
    std::erase_if(touches_, [](const DeviceTouch& touch) { return !touch.alive; });
    for (DeviceTouch& touch : touches_) touch.alive = false;

    for (const Touch& finger : touches) {
        if (finger.phase == TouchPhase::Began) {
            touches_.push_back({.fingerId = finger.fingerId});
            touches_.back().history.AddPoint(finger.position);
        } else if (const auto known = std::ranges::find(touches_, finger.fingerId, &ITouch::fingerId);
                   known != touches_.end()) {
            known->alive = !finger.IsOver();
            known->state = finger.IsOver() ? TouchState::Release : TouchState::Touching;
            known->history.AddPoint(finger.position);
        }
    }
    return false;
}

InputSimulator::InputSimulator() {
    for (int finger = 0; finger < std::ssize(touches_); ++finger) touches_[finger].fingerId = finger;
}

void InputSimulator::RegisterTouch() {
    isRegistered_ = true;
    InputMgr::ResisterMouseWheel("InputSimulator", std::bind_front(&InputSimulator::ActionTouchState, this));
}

void InputSimulator::UnRegisterTouch() {
    if (std::exchange(isRegistered_, false)) InputMgr::UnResisterMouseWheel("InputSimulator");
}

void InputSimulator::BeginFrame() {
    for (const int finger : ending_) touches_[finger] = {{.fingerId = finger}};
    ending_.clear();
    listed_.clear();
}

bool InputSimulator::ActionTouchState(Vector3 mousePosition, Vector2 mouseDelta, int fingerID, int touchState) {
    // Finger 0 must be reported first in a frame. It resets the slots that ended and empties the
    // list, which would drop fingers reported before it.
    if (fingerID == 0) BeginFrame();
    TouchSimulator& touch = touches_.at(fingerID);
    if (touchState >= kPressed && touchState <= kReleased) {
        // The constants from `kPressed` to `kReleased` must keep the order of `TouchState`.
        touch.state = static_cast<TouchState>(touchState - kPressed);
        touch.active |= touchState == kPressed;
        touch.deltaTime = touch.lastValueSetTime == 0 ? 0 : float(Time::GameSeconds() - touch.lastValueSetTime);
        touch.lastValueSetTime = Time::GameSeconds();
        touch.history.AddPoint(mousePosition.XY());
    }
    const bool wheelTurns = fingerID == kWheelFinger && mouseDelta.y != 0;
    if (wheelTurns) {
        touch.active = true;
        touch.scrollDelta = mouseDelta;
        touch.history.AddPoint(mousePosition.XY());
    }
    // A wheel touch gets no release, so its slot is marked here to be reset at the start of the
    // next frame.
    if (wheelTurns || touchState == kReleased) ending_.push_back(fingerID);
    if (touch.active) listed_.push_back(fingerID);
    return false;
}

ITouch& MouseAndTouches::GetTouch(int index) {
    return index < fingers_.touchCount() ? fingers_.GetTouch(index) : mouse_.GetTouch(index - fingers_.touchCount());
}

void MouseAndTouches::Update() {
    if (Input::Wheel().y != 0 && !UiHits::FrontMost(Input::MousePosition()).object) pendingNotches_ += Input::Wheel().y;
    if (fingers_.touchCount() > 0) pendingNotches_ = 0;
    // Small steps add up: three steps of 0.4 make 1.2, which sends one notch and keeps 0.2. A
    // touch in the last frame holds a notch back, so 3 pending notches go out in every second
    // frame.
    const bool turns = std::abs(pendingNotches_) >= 1 && !lastFrameHadTouch_;
    const float notch = turns ? Maths::Sign(pendingNotches_) : 0;
    pendingNotches_ -= notch;

    const Vector3 pointer = Vector3::FromXY(Input::MousePosition());
    // This call for finger 0 starts the simulator's frame, so it must come before the call for the
    // wheel.
    mouse_.ActionTouchState(pointer, {}, 0, InputSimulator::kIdle);
    mouse_.ActionTouchState(pointer, {0, notch}, InputSimulator::kWheelFinger, InputSimulator::kIdle);
    lastFrameHadTouch_ = touchCount() > 0;
}

}  // namespace Qelt::Map
