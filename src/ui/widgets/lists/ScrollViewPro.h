#pragma once

#include <optional>

#include "engine/maths/Color.h"
#include "engine/object/CallbackList.h"
#include "engine/ui/pointer/PointerHandlers.h"
#include "ui/widgets/lists/ScrollEasing.h"

class ScrollViewProItem;

/// A line whose items shrink and fade away from the front, a plain line, or a carousel.
DESCRIBED_ENUM(ScrollViewProLayout, List, NormalList, Cycle);
/// The way in which the indices grow.
DESCRIBED_ENUM(ScrollViewProDirection, horizontalRight, horizontalLeft, verticallyTop, verticallyDown);
/// The edge that shrunken items keep on one line; the last two change it at the front.
DESCRIBED_ENUM(ScrollViewProAlign, Top, Center, Bottom, TopBottom, BottomTop);

/// A long or endless list of a few instances. They stand evenly on a circle, and one angle in degrees turns it: 0 has
/// the first item in front, and each `angleSpace` less the next. An instance that passes the far side comes back with
/// the index `showNum` further on. Indices count from 1.
///
///     list->onInitializeItem.Add(Bind(this, &Panel::FillRow));
///     list->SetMaxNum(rowCount);
///     list->refresh_list();
class ScrollViewPro final : public Component, public WheelHandler {
public:
    using DragCycleGroupType = ScrollViewProLayout;
    using Direction = ScrollViewProDirection;
    using Align = ScrollViewProAlign;
    using Method = ScrollEasing;

    static void Describe(Fields& fields);

    Direction listDirection = Direction::horizontalRight;
    DragCycleGroupType type = DragCycleGroupType::NormalList;
    Align alignType = Align::Center;
    /// Across the list, for `alignType`.
    int itemHeight = 100;
    /// The window, with its pivot in the middle, and the template of the instances, which is hidden.
    Ref<SceneObject> parent;
    Ref<SceneObject> baseItem;
    /// Takes the drags beside the instances. Empty: the window.
    Ref<SceneObject> dragItem;
    /// An endless list.
    bool connectBeginEnd = false;
    /// Keeps a `NormalList` from taking as many instances as its window needs.
    bool useShowNum = false;
    bool enableDrag = true;
    /// Derived by `SetMaxNum`: there is something to scroll to.
    bool canMove = true;
    /// Shows one more item after the last.
    bool isDynamicList = false;
    float minScaleLimit = 0;
    /// Seconds: of a jump by a full turn, of running on past an end, and of springing back.
    float tweenToIndexTime = 0.5f;
    float brakeTime = 0.15f;
    float dragBackTime = 0.8f;

    /// An instance begins to show this index. A `Cycle` calls it for every instance at every step, with 0.
    CallbackList<Ref<SceneObject>, int> onInitializeItem;
    /// An item of a `List` with ends has exactly its own size.
    CallbackList<Ref<SceneObject>, int> onCenterItemChange;
    CallbackList<> onStartMove;
    /// With the index in front. It comes twice: when a move is nearly over, and at its end.
    CallbackList<int> onStopMove;
    /// The list is pulled beyond an end, or no longer.
    CallbackList<bool> onOutStart;
    CallbackList<bool> onOutEnd;

    /// The number of items. A list that stands beyond its new end eases back.
    int maxNum() const { return _maxNum; }
    void SetMaxNum(int count);
    /// The number of instances. The new ones are placed by the next move or refresh.
    int showNum() const { return _showNum; }
    void SetShowNum(int count);

    float radius() const { return _radius; }
    float farScale() const { return _farScale; }
    float nearScale() const { return _nearScale; }
    float offsetAngle() const { return _offsetAngle; }
    bool distanceFollowScale() const { return mdistanceFollowScale; }
    void SetRadius(float radius) { Reshape(_radius, radius); }
    void SetFarScale(float scale) { Reshape(_farScale, scale); }
    void SetNearScale(float scale) { Reshape(_nearScale, scale); }
    void SetOffsetAngle(float angle) { Reshape(_offsetAngle, angle); }
    void SetDistanceFollowScale(bool follows) { Reshape(mdistanceFollowScale, follows); }

    /// A drag turns the list `dragMult` + 1 times as far; a fling carries its speed on for `slideMult` seconds. Values
    /// of -1 and less are ignored.
    float dragMult() const { return _dragMult; }
    float slideMult() const { return _slideMult; }
    void SetDragMult(float factor) { _dragMult = factor > -1 ? factor : _dragMult; }
    void SetSlideMult(float seconds) { _slideMult = seconds > -1 ? seconds : _slideMult; }

    float Angle() const { return _angle; }
    float AngleSpace() const { return angleSpace; }
    /// The angle at which the list ends; it begins at 0.
    float AngleMin() const { return angleMin; }
    bool IsMoving() const { return tween_.running; }
    /// By its place in the pool, from 0; empty beyond that.
    Ref<SceneObject> GetSVItemGameObject(int index) const;

    /// Fills every instance that shows an item anew.
    void refresh_list();
    /// Brings an item to the front at once.
    void set_index(int index);
    /// Jumps so that the item is in the window, and refreshes.
    void set_showIndex(int index);
    void ShowNext();
    void ShowPrev();

    /// An endless list takes the shorter way, and ignores `moveslow`.
    void tweenToIndex(int index, bool moveslow);
    /// Moves an item to the window's leading edge, or with `isBottom` to its trailing edge.
    void tweenToNear(int index, bool isBottom);
    /// Moves the list only if the item sticks out of the window.
    void fullDisplayItem(int index);
    void SetDynamic(bool isDynamic);

    /// Lets the drags on an object turn the list, once however often this is called.
    void ListenToDragsOn(SceneObject& object);
    void onDragStart(Ref<SceneObject> object, const PointerEvent& event);
    void onDrag(Ref<SceneObject> object, const PointerEvent& event);
    void onDragEnd(Ref<SceneObject> object, const PointerEvent& event);
    /// One item to a notch.
    void WhenWheelTurned(const PointerEvent& event) override;

private:
    static constexpr float angleMax = 0;

    struct Instance {
        Ref<SceneObject> object;
        /// May be empty.
        Ref<ScrollViewProItem> item;
        /// What it is filled for; nothing while it is hidden.
        std::optional<int> index = {};
    };

    /// How an instance appears: its place along the list from the window's middle, and its size.
    struct Pose {
        float along = 0;
        float scale = 1;
        /// The size from which the offset across the list is taken.
        float alignedScale = 1;
        std::optional<Color> color = {};
    };

    enum class TweenValueType { Angle, AngleSpeed };
    enum class Afterwards { Nothing, SpringBack, Wrap };

    struct Move {
        float to = 0;
        float seconds = 0;
        Method method = Method::EASE_OUT;
        Afterwards afterwards = Afterwards::Nothing;
        /// Whether `onStopMove` is still to come for the first time.
        bool announcesStop = false;
    };

    struct Tween {
        Move move;
        bool running = false;
        /// While braking, `from` and `move.to` are degrees to a step.
        TweenValueType valueType = TweenValueType::Angle;
        float from = 0;
        float elapsed = 0;
        double lastStepTime = 0;
        /// It outlasts a move that is replaced before its end.
        bool repeatsStop = false;
    };

    void FirstFrame() override;
    void EachFrame() override;

    // The pool and its measures.
    void EnsurePool();
    void InitListData();
    void CalculateBounds();
    void calcNormalListParams();
    bool IsHorizontal() const;
    bool FitsWindow() const;
    /// One item further in a dynamic list.
    float LowerBound() const { return isDynamicList ? angleMin - angleSpace : angleMin; }
    /// The angle that has an item in front, whatever the bounds.
    float AngleOf(int index) const;
    int Wrapped(int64_t index) const;

    // The layout pass.
    template <class Value>
    void Reshape(Value& field, Value value) {
        if (std::exchange(field, value) != value) set_angle(_angle);
    }
    void set_angle(float angle);
    void ReportEdges();
    void LayOutInLine(size_t position, double angle);
    void LayOutOnCircle(size_t position, double angle);
    Pose ShrinkingPose(double angle, float halfArc) const;
    void Place(const Instance& instance, const Pose& pose) const;

    // Motion.
    void tweenAngle(const Move& move);
    /// A move that is meant to end where it does, and so never brakes.
    void StartControlledMove(const Move& move);
    void tweenUpdate();
    void Advance(float eased, float seconds);
    void Brake();
    void FinishTween(float seconds);
    float PointerAlong(const PointerEvent& event) const;
    float DraggedAngle(const PointerEvent& event) const;
    void Fling(float target, Afterwards afterwards);
    void moveComplete();
    void resetCurAngle();
    void nearComplete();
    int IndexInFrontAt(float angle) const;

    float _radius = 300;
    float _offsetAngle = 0;
    float _farScale = 0.5f;
    float _nearScale = 1;
    Color _fadeColor = {0, 0, 0, 1};
    bool mdistanceFollowScale = false;
    int _showNum = 0;
    int _maxNum = 0;
    /// The share of a pull beyond an end that the list follows.
    float _dragStopValue = 0.5f;
    float _dragMult = 0;
    float _slideMult = 1;
    float _nearStopProgress = 0.8f;

    bool hasPool_ = false;
    std::vector<Instance> itemList;
    /// 0 without instances.
    float angleSpace = 0;
    float angleMin = 0;
    float angleWindow = 0;
    float showWindowWidth = 0;
    float itemShowWidth = 0;

    float _angle = 0;
    /// Of the last layout pass.
    float _realAngle = 0;
    int curIndex = 0;
    int curShowIndex = 1;
    bool m_OutStartTriggered = false;
    bool m_OutEndTriggered = false;

    Tween tween_;
    bool isCompleteMove = false;
    /// The last step's change, and the same to a second.
    float angleSpeed = 0;
    float angleTimeSpeed = 0;
    /// The angle and the pointer's place when the drag began.
    float sAngle = 0;
    float sx = 0;
};
