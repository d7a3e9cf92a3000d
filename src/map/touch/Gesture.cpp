/*
 * Decides in each frame whether a single touch forms a tap, a long tap or a double click. The
 * press stores the starting point, and later calls compare the touch with it. This state lives in
 * the gesture objects, so `Update` must see the press before the frames that follow.
 */
#include "map/touch/Gesture.h"

#include <utility>

#include "engine/loop/Time.h"
#include "map/hosts/MapMgr.h"
#include "map/kernel/Map.h"
#include "ui/input/EventTriggerListener.h"
#include "ui/root/QeltUIMaskLayer.h"

namespace Qelt::Map {

namespace {

constexpr float kTapRadius = 10;
constexpr float kLongTapRadius = 100;

bool HasNoClickHandler(Vector3 point) { return !MapMgr::Raycast<EventTriggerListener>(point); }

}  // namespace

bool OneFingerTapGesture::Update(const ITouch& touch) {
    if (touch.state == TouchState::Touch) {
        pressedPosition_ = touch.position();
        outOfRange_ = false;
    }
    if (touch.state == TouchState::Touching) outOfRange_ |= Distance(touch.position(), pressedPosition_) > kTapRadius;
    if (touch.state != TouchState::Release || touch.scrollDelta != Vector2::Zero()) return false;

    position = touch.position();
    // `TouchManager` stores the mask when it sets a touch's flags. It is taken out even if the tap
    // fails, so that it cannot block a later one.
    const Ref<UI::QeltUIMaskLayer> mask = std::exchange(UI::QeltUIMaskLayer::m_GlobalBlockClick, nullptr);
    return !outOfRange_ && !touch.isMoved() && !(mask && mask->BlockClick());
}

bool LongTapGesture::Update(const ITouch& touch) {
    if (touch.state == TouchState::Touch) {
        position = touch.position();
        worldPosition = Map::Current().FromScreenToWorldPosition(position);
        heldSeconds_ = 0;
        triggered_ = false;
    }
    if (touch.state != TouchState::Touching || triggered_) return false;

    heldSeconds_ += Time::Delta();
    const bool rests = heldSeconds_ >= LONG_TAP_START_TIME && Distance(touch.position(), position) < kLongTapRadius &&
                       HasNoClickHandler(worldPosition);
    // The frame that reaches 0.7 seconds still returns true. After it, `triggered_` keeps the
    // result false until the next press.
    triggered_ = rests && heldSeconds_ >= LONG_TAP_END_TIME;
    return rests;
}

bool DoubleClickGesture::Update(const ITouch& touch) {
    if (touch.state != TouchState::Touch || touch.scrollDelta != Vector2::Zero()) return false;
    // The flag flips at each press that gets here. Presses at 0, 0.4 and 0.5 seconds give no
    // double click: the second is too late, and the third is a first press again.
    if (std::exchange(hasFirstPress_, !hasFirstPress_)) {
        return Time::RealSeconds() - firstPressTime_ < INTERVAL &&
               Distance(ClickPosition, touch.position()) < DISTANCE_TOLERANCE && HasNoClickHandler(ClickWorldPosition);
    }
    ClickPosition = touch.position();
    ClickWorldPosition = Map::Current().FromScreenToWorldPosition(ClickPosition);
    firstPressTime_ = Time::RealSeconds();
    return false;
}

}  // namespace Qelt::Map
