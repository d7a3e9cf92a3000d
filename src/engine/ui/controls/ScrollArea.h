#pragma once

#include "engine/ui/controls/ScrollBar.h"

/// The behaviour at the ends of the content: `Elastic` springs back, `Clamped` stops, and `Free` has no limits.
DESCRIBED_ENUM(ScrollEnds, Elastic, Clamped, Free);

/// Scrolls its content by drags, flings, the wheel and scroll bars. Uses unscaled time. The content must be a child of
/// the viewport. Add a mask to clip the content.
class ScrollArea : public UiComponent, public DragHandler, public WheelHandler {
public:
    static void Describe(Fields& fields);

    Ref<UiRect> content;
    /// If null, the area's own rect is used.
    Ref<UiRect> viewport;
    /// Both bars may be null. Set them before the area is enabled.
    Ref<ScrollBar> horizontalBar;
    Ref<ScrollBar> verticalBar;
    bool horizontal = false;
    bool vertical = true;
    ScrollEnds ends = ScrollEnds::Elastic;
    /// The smoothing time for springing back, in seconds (see `Maths::SpringTowards`).
    float elasticity = 0.1f;
    /// The fraction of a fling's speed that is left after one second. With 0, the content stops when it is released.
    float glide = 0.135f;
    /// In canvas units per notch of the wheel.
    float wheelStep = 80;
    /// In canvas units per second.
    Vector2 velocity;
    /// Invoked with the normalized position, at most once per frame.
    StoredEvent<Vector2> onValueChanged;

    /// 0 at the left or bottom end of the content and 1 at the right or top end. Also 0 if the whole content is
    /// visible.
    Vector2 NormalizedPosition();
    /// Also stops a fling on this axis. Axis 0 is horizontal.
    void SetNormalizedPosition(int axis, float position);

    UiRect& View();
    /// In the view's local coordinates. If the content is smaller than the view, the bounds are extended to the size of
    /// the view.
    Rect ContentBounds();
    bool IsDragged() const { return draggingPointer_.has_value(); }

    void WhenDragPossible(const PointerEvent& event) override;
    void WhenDragBegan(const PointerEvent& event) override;
    void WhenDragged(const PointerEvent& event) override;
    void WhenDragEnded(const PointerEvent& event) override;
    void WhenWheelTurned(const PointerEvent& event) override;

protected:
    void WhenEnabled() override;
    void WhenDisabled() override;
    void LateInFrame() override;

private:
    bool Scrolls(int axis) const { return axis == 0 ? horizontal : vertical; }
    /// Returns the distance that must be added to `shift` to keep the content within its limits.
    float CorrectionFor(int axis, float shift);
    void Shift(int axis, float distance);
    /// Updates `velocity` from the movement of the dragged content in this frame.
    void MeasureSpeed();
    void AdvanceMotion(int axis, float seconds);
    void Report();
    void FollowHorizontalBar(float value) { SetNormalizedPosition(0, value); }
    void FollowVerticalBar(float value) { SetNormalizedPosition(1, value); }

    std::optional<int> draggingPointer_;
    /// True until the latest drag has clearly moved the content or has lasted 0.3 seconds.
    bool isNewDrag_ = false;
    double secondsAtStart_ = 0;
    Vector2 pointerAtStart_;
    Vector2 contentAtStart_;
    Vector2 contentBefore_;
    Rect reportedBounds_;
    Rect reportedView_;
};
