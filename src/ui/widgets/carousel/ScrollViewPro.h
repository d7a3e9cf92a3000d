#pragma once

#include <algorithm>

#include "base/SetIfNew.h"
#include "engine/object/CallbackList.h"
#include "engine/ui/pointer/PointerHandlers.h"
#include "ui/widgets/carousel/ScrollEasing.h"
#include "ui/widgets/carousel/ScrollViewProItem.h"

/// `NormalList` is a plain row. In a `List`, items shrink and fade with their distance from the front. `Cycle` is a
/// carousel.
DESCRIBED_ENUM(ScrollViewLayout, List, NormalList, Cycle);
DESCRIBED_ENUM(ScrollViewDirection, horizontalRight, horizontalLeft, verticallyTop, verticallyDown);
/// The edges at which items of different sizes are aligned, named for a horizontal list. With `TopBottom`, the items
/// before the middle are aligned at the top, and the items after the middle at the bottom. `BottomTop` is the opposite.
DESCRIBED_ENUM(ScrollViewAlign, Top, Center, Bottom, TopBottom, BottomTop);

/// A long or endless list that reuses a few instances. The scroll position is an angle in degrees. At 0, item 1 is at
/// the front. Each decrease by `angleSpace` brings the next item to the front. The front of a `NormalList` is the
/// leading edge of the window.
///
///     list->onInitializeItem.Add([](Ref<SceneObject> item, int index) { ... });  // from 1
///     list->SetMaxNum(rows);
///     list->refresh_list();
class ScrollViewPro final : public Component, public WheelHandler {
public:
    using DragCycleGroupType = ScrollViewLayout;
    using Direction = ScrollViewDirection;
    using Align = ScrollViewAlign;
    using Method = ScrollEasing;

    static void Describe(Fields& fields);

    Direction listDirection = Direction::horizontalRight;
    DragCycleGroupType type = DragCycleGroupType::NormalList;
    Align alignType = Align::Center;
    int itemHeight = 100;
    /// The visible window, which contains the instances. Drags of the window scroll the list unless `dragItem` is set.
    Ref<SceneObject> parent;
    Ref<SceneObject> baseItem;
    Ref<SceneObject> dragItem;
    /// If true, the list is endless: the first item follows the last.
    bool connectBeginEnd = false;
    /// The time in seconds in which `tweenToIndex` scrolls by 360 degrees. For other distances, the time is
    /// proportional. Slow jumps have a fixed duration.
    float tweenToIndexTime = 0.5f;
    /// A fling that passes an end of the list stops within this time, in seconds.
    float brakeTime = 0.15f;
    /// The duration in seconds of the animation that moves the list back after it was moved beyond an end.
    float dragBackTime = 0.8f;
    /// If false, a `NormalList` ignores `showNum` and creates as many instances as its window needs.
    bool useShowNum = false;
    bool canMove = true;
    bool enableDrag = true;
    float minScaleLimit = 0;
    /// If true, the list has one more item than `maxNum`, for a "loading" text.
    bool isDynamicList = false;
    /// The item that is at the front after the current fling or jump. Not updated by `tweenToNear`.
    int curIndex = 1;
    int curShowIndex = 1;

    /// Invoked with the instance and its item number when an instance shows another item. In a `Cycle`, invoked for
    /// every instance at every layout, with the item number 0.
    CallbackList<Ref<SceneObject>, int> onInitializeItem;
    /// Invoked at each layout of a `List`, for each item whose scale is exactly 1. Not invoked if the list is endless.
    CallbackList<Ref<SceneObject>, int> onCenterItemChange;
    CallbackList<> onStartMove;
    /// Invoked at the end of each fling or jump, and usually also shortly before the end. The argument is the item at
    /// the front.
    CallbackList<int> onStopMove;
    /// Invoked with true when the list is pulled far beyond its first item, and with false when it has returned.
    CallbackList<bool> onOutStart;
    /// Invoked with true when the list is pulled far beyond its end, and with false when it has returned. In a `List`
    /// or a dynamic list, reaching the end is enough.
    CallbackList<bool> onOutEnd;

    float radius() const { return radius_; }
    float farScale() const { return farScale_; }
    float nearScale() const { return nearScale_; }
    bool distanceFollowScale() const { return distanceFollowScale_; }
    float offsetAngle() const { return offsetAngle_; }
    void SetRadius(float radius) { Rearrange(radius_, radius); }
    void SetFarScale(float scale) { Rearrange(farScale_, scale); }
    void SetNearScale(float scale) { Rearrange(nearScale_, scale); }
    void SetDistanceFollowScale(bool follows) { Rearrange(distanceFollowScale_, follows); }
    void SetOffsetAngle(float angle) { Rearrange(offsetAngle_, angle); }

    /// The number of instances. `SetShowNum` recreates the instances and keeps the item at the front.
    int showNum() const { return showNum_; }
    void SetShowNum(int count);
    /// The number of items.
    int maxNum() const { return maxNum_; }
    void SetMaxNum(int count);
    /// A drag moves the list (1 + `dragMult`) times as far as usual. Must be greater than -1.
    float dragMult() const { return dragMult_; }
    /// The influence of the drag's speed on the following fling. Must be greater than -1.
    float slideMult() const { return slideMult_; }
    void SetDragMult(float gain) { dragMult_ = gain > -1 ? gain : dragMult_; }
    void SetSlideMult(float weight) { slideMult_ = weight > -1 ? weight : slideMult_; }

    float Angle() const { return angle_; }
    float angleSpace() const { return angleSpace_; }
    float angleMin() const { return angleMin_; }

    /// Invokes `onInitializeItem` again for every instance that shows an item.
    void refresh_list();
    /// Scrolls the item to the front without an animation. Does not scroll beyond the end of the list.
    void set_index(int index);
    /// Scrolls the item of a `NormalList` into view without an animation.
    void set_showIndex(int index);
    void ShowNext() { set_showIndex(curShowIndex + 1); }
    void ShowPrev() { set_showIndex(curShowIndex - 1); }
    /// Returns an instance by its index, which starts at 0. Returns null if there is no such instance.
    Ref<SceneObject> GetSVItemGameObject(int index) const;

    /// Scrolls the item to the front. An endless list scrolls in the shorter direction.
    void tweenToIndex(int index, bool moveslow);
    /// Scrolls the item to the leading edge of the window, or to the trailing edge if `isBottom` is true.
    void tweenToNear(int index, bool isBottom);
    /// Scrolls a partly hidden item into view. Does nothing if no instance shows the item.
    void fullDisplayItem(int index);
    void SetDynamic(bool isDynamic);

    /// Makes drags of the object scroll this list. Repeated calls have no effect.
    void ScrollByDragsOf(SceneObject& object);
    void onDragStart(Ref<SceneObject>, const PointerEvent& event);
    void onDrag(Ref<SceneObject>, const PointerEvent& event);
    void onDragEnd(Ref<SceneObject>, const PointerEvent& event);
    /// One notch of the wheel scrolls by one item.
    void WhenWheelTurned(const PointerEvent& event) override;

private:
    struct Instance {
        Ref<SceneObject> object;
        Ref<ScrollViewProItem> item;
        /// The item that the instance shows. Empty while the instance is hidden, and always in a `Cycle`.
        std::optional<int> index;
    };

    enum class Afterwards { Rest, SpringBack, Wrap };

    struct Motion {
        float seconds;
        float to;
        Method method;
        bool notifiesStop = false;
        Afterwards afterwards = Afterwards::Rest;
        float from = 0;
        float elapsed = 0;
        /// If true, `from` and `to` are degrees per frame instead of angles.
        bool isBraking = false;
    };

    void FirstFrame() override;
    void EachFrame() override;
    void WhenEnabled() override { EndInterruptedDrag(); }
    void EndInterruptedDrag();

    template <class T>
    void Rearrange(T& field, T value) {
        if (SetIfNew(field, value)) set_angle(angle_);
    }

    void EnsurePool();
    void InitListData();
    void calcNormalListParams();
    bool IsHorizontal() const { return listDirection <= Direction::horizontalLeft; }
    bool FitsWindow() const;
    /// A list that is not endless stops between this angle and 0.
    float LowestAngle() const { return angleMin() - (isDynamicList ? angleSpace_ : 0); }
    float AngleOf(int index) const;
    float AngleOfLast() const { return AngleOf(std::max(maxNum_, 1)); }

    void set_angle(float angle);
    void NotifyEdges();
    void LayOutOnLine(int place, float angle);
    void LayOutOnCircle(int place, float angle);
    void Place(const Instance& instance, float along, float scale, float scaleForAlignment);
    /// Returns the number of the item that the instance at `place` in the pool shows, if any. `angle` is the angle of
    /// this instance, not the scroll position of the list.
    std::optional<int> IndexAt(int place, float angle) const;
    /// Maps an index beyond the ends of an endless list to an item.
    int Wrapped(int64_t index) const;

    void tweenAngle(Motion motion);
    void JumpSmoothly(float seconds, float to, Method method);
    void Advance(float progress, float seconds);
    void EndMotion();
    Vector2 PointInWindow(const PointerEvent& event) const;
    float DraggedAngle(const PointerEvent& event) const;
    float WithinEnds(float angle) const { return connectBeginEnd ? angle : Maths::Clamp(angle, LowestAngle(), 0); }
    int IndexInFrontAt(float angle) const;
    void moveComplete();
    void resetCurAngle();
    void nearComplete();

    float radius_ = 300;
    Color fadeColor_ = Color::Black();
    int showNum_ = 0;
    int maxNum_ = 0;
    float farScale_ = 0.5f;
    float nearScale_ = 1;
    float dragStopValue_ = 0.5f;
    float dragMult_ = 0;
    float slideMult_ = 1;
    float nearStopProgress_ = 0.8f;
    bool distanceFollowScale_ = false;
    float offsetAngle_ = 0;

    bool hasPool_ = false;
    std::vector<Instance> pool_;
    float windowLength_ = 0;
    float itemLength_ = 0;
    float angleSpace_ = 360;
    float angleWindow_ = 0;
    float angleMin_ = 0;
    bool isOutAtStart_ = false;
    bool isOutAtEnd_ = false;

    /// The current scroll position.
    float angle_ = 0;
    /// The scroll position of the last layout.
    float realAngle_ = 0;
    std::optional<Motion> motion_;
    double lastStepTime_ = 0;
    float degreesPerSecond_ = 0;
    /// If false, the motion brakes when it passes an end of the list. False for flings.
    bool isCompleteMove_ = false;
    /// True if `onStopMove` was invoked shortly before the end of a motion and must be invoked again at the end.
    bool stopPending_ = false;
    /// The finger that drags the list. A later finger replaces an earlier one.
    std::optional<int> dragPointer_;
    float dragStartAngle_ = 0;
    Vector2 dragStartPoint_;
};
