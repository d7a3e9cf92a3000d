#pragma once

#include <algorithm>

#include "base/SetIfNew.h"
#include "engine/object/CallbackList.h"
#include "engine/ui/pointer/PointerHandlers.h"
#include "ui/widgets/carousel/ScrollEasing.h"
#include "ui/widgets/carousel/ScrollViewProItem.h"

/// `NormalList`: a plain row. `List`: one whose items shrink and fade away from the front. `Cycle`: a carousel.
DESCRIBED_ENUM(ScrollViewLayout, List, NormalList, Cycle);
DESCRIBED_ENUM(ScrollViewDirection, horizontalRight, horizontalLeft, verticallyTop, verticallyDown);
/// Which edges of shrunken items stay in line.
DESCRIBED_ENUM(ScrollViewAlign, Top, Center, Bottom, TopBottom, BottomTop);

/// A long or endless list made of a few instances. They stand on a circle, and all scrolling is one angle in degrees:
/// 0 has item 1 at the front, and each further item lies `angleSpace` lower. An instance that passes the far side comes
/// back with an index `showNum` further on.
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
    /// The window, which holds the instances and takes the drags unless `dragItem` does.
    Ref<SceneObject> parent;
    Ref<SceneObject> baseItem;
    Ref<SceneObject> dragItem;
    /// Endless: after the last item comes the first.
    bool connectBeginEnd = false;
    /// Seconds for a full turn of a jump.
    float tweenToIndexTime = 0.5f;
    /// Seconds for braking beyond an end.
    float brakeTime = 0.15f;
    /// Seconds for springing back from beyond an end.
    float dragBackTime = 0.8f;
    /// Makes `showNum` instances. Otherwise a `NormalList` makes as many as its window needs.
    bool useShowNum = false;
    bool canMove = true;
    bool enableDrag = true;
    float minScaleLimit = 0;
    /// Shows one item more than `maxNum`: the place for "loading".
    bool isDynamicList = false;
    /// The item at the front when the present move has ended.
    int curIndex = 1;
    int curShowIndex = 1;

    /// An instance begins to show an index. A `Cycle` gives each of its instances, with 0, at every layout.
    CallbackList<Ref<SceneObject>, int> onInitializeItem;
    /// An item of a `List` has exactly its full size.
    CallbackList<Ref<SceneObject>, int> onCenterItemChange;
    CallbackList<> onStartMove;
    /// With the item at the front, twice a move: shortly before its end, and at its end.
    CallbackList<int> onStopMove;
    /// The list was pulled well beyond its first item, or is back.
    CallbackList<bool> onOutStart;
    /// The list was pulled well beyond its last item, or is back.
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

    /// The number of instances; another one builds the pool anew, with the same item in front.
    int showNum() const { return showNum_; }
    void SetShowNum(int count);
    /// The number of items.
    int maxNum() const { return maxNum_; }
    void SetMaxNum(int count);
    /// What a drag gains beyond the finger's way; above -1.
    float dragMult() const { return dragMult_; }
    /// The weight of a drag's speed in a fling; above -1.
    float slideMult() const { return slideMult_; }
    void SetDragMult(float gain) { dragMult_ = gain > -1 ? gain : dragMult_; }
    void SetSlideMult(float weight) { slideMult_ = weight > -1 ? weight : slideMult_; }

    float Angle() const { return angle_; }
    float angleSpace() const { return angleSpace_; }
    float angleMin() const { return angleMin_; }

    /// Fills every instance that shows an item again.
    void refresh_list();
    /// Jumps so that the item is at the front.
    void set_index(int index);
    /// Jumps so that the item is in view.
    void set_showIndex(int index);
    void ShowNext() { set_showIndex(curShowIndex + 1); }
    void ShowPrev() { set_showIndex(curShowIndex - 1); }
    /// By its place in the pool, from 0; empty outside it.
    Ref<SceneObject> GetSVItemGameObject(int index) const;

    /// Moves the item to the front; in an endless list the shorter way round.
    void tweenToIndex(int index, bool moveslow);
    /// Moves the item to the window's leading edge, or to its trailing one.
    void tweenToNear(int index, bool isBottom);
    /// Moves an item that sticks out of the window into it.
    void fullDisplayItem(int index);
    void SetDynamic(bool isDynamic);

    /// Binds `onDragStart`, `onDrag` and `onDragEnd` to the object's listener, once.
    void TakeDragsOf(SceneObject& object);
    void onDragStart(Ref<SceneObject>, const PointerEvent& event);
    void onDrag(Ref<SceneObject>, const PointerEvent& event);
    void onDragEnd(Ref<SceneObject>, const PointerEvent& event);
    /// A notch is an item.
    void WhenWheelTurned(const PointerEvent& event) override;

private:
    struct Instance {
        Ref<SceneObject> object;
        Ref<ScrollViewProItem> item;
        /// The item that it was filled for; nothing while it is hidden.
        std::optional<int> index;
    };

    enum class Afterwards { Rest, SpringBack, Wrap };

    struct Motion {
        float seconds;
        float to;
        Method method;
        bool tellsStop = false;
        Afterwards afterwards = Afterwards::Rest;
        float from = 0;
        float elapsed = 0;
        /// `from` and `to` are then degrees a step, and not angles.
        bool isBraking = false;
    };

    void FirstFrame() override;
    void EachFrame() override;
    void WhenEnabled() override;

    template <class T>
    void Rearrange(T& field, T value) {
        if (SetIfNew(field, value)) set_angle(angle_);
    }

    void EnsurePool();
    void InitListData();
    void calcNormalListParams();
    bool IsHorizontal() const { return listDirection <= Direction::horizontalLeft; }
    bool FitsWindow() const;
    /// The lowest angle at which the list may rest; the highest is 0.
    float LowestAngle() const { return angleMin() - (isDynamicList ? angleSpace_ : 0); }
    float AngleOf(int index) const;
    /// 0 for a list without items.
    float AngleOfLast() const { return AngleOf(std::max(maxNum_, 1)); }

    void set_angle(float angle);
    void TellEdges();
    void LayOutOnLine(int place, float angle);
    void LayOutOnCircle(int place, float angle);
    void Place(const Instance& instance, float along, float scale, float scaleForAlignment);
    /// The item of the instance at `place` when its angle is `angle`; nothing where the list has none.
    std::optional<int> IndexAt(int place, float angle) const;
    /// In an endless list, which item an index beyond its ends stands for.
    int Wrapped(int64_t index) const;

    void tweenAngle(Motion motion);
    void JumpSmoothly(float seconds, float to, Method method);
    void Advance(float progress, float seconds);
    void EndMotion();
    Vector2 PointInWindow(const PointerEvent& event) const;
    float DraggedAngle(const PointerEvent& event) const;
    /// Where the list would spring back to.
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

    /// The angle that the list's motion has reached.
    float angle_ = 0;
    /// The angle at which the list was last laid out.
    float realAngle_ = 0;
    std::optional<Motion> motion_;
    double lastStepTime_ = 0;
    float degreesPerSecond_ = 0;
    /// False only in a fling, which brakes beyond the ends.
    bool isCompleteMove_ = false;
    /// `onStopMove` has come early, and comes again at the end.
    bool owesStop_ = false;
    /// The finger that drags the list: the latest one.
    std::optional<int> dragPointer_;
    float dragStartAngle_ = 0;
    Vector2 dragStartPoint_;
};
