#pragma once

#include "engine/ui/controls/ScrollBar.h"

/// What happens at the ends of the content: it springs back, stops dead, or moves on without bounds.
DESCRIBED_ENUM(ScrollEnds, Elastic, Clamped, Free);

/// Moves its content behind a viewport by drags, flings, the wheel and scroll bars, in unscaled time. The content is a
/// child of the viewport; hiding what sticks out is a mask's work.
class ScrollArea : public UiComponent, public DragHandler, public WheelHandler {
public:
    static void Describe(Fields& fields);

    Ref<UiRect> content;
    /// Empty: the area's own rect.
    Ref<UiRect> viewport;
    /// May be empty; set before the area is enabled.
    Ref<ScrollBar> horizontalBar;
    Ref<ScrollBar> verticalBar;
    bool horizontal = false;
    bool vertical = true;
    ScrollEnds ends = ScrollEnds::Elastic;
    /// About the seconds that springing back takes.
    float elasticity = 0.1f;
    /// The share of a fling's speed that is left after one second; 0 stops at the release.
    float glide = 0.135f;
    /// Units to a notch.
    float wheelStep = 80;
    /// Units a second.
    Vector2 velocity;
    /// Raised with the normalized position, at most once a frame.
    StoredEvent<Vector2> onValueChanged;

    /// 0 shows the left or bottom end of the content and 1 the right or top end. 0 when all of it fits.
    Vector2 NormalizedPosition();
    /// Also ends a fling along that axis. Axis 0 is horizontal.
    void SetNormalizedPosition(int axis, float position);

    UiRect& View();
    /// In the units of the view. Where the content is smaller than the view, it is padded away from its pivot.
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
    /// The step that would bring the content back within its ends, were it moved by `shift` first.
    float WayBack(int axis, float shift);
    void Shift(int axis, float distance);
    void Coast(int axis, float seconds);
    void Report();
    void FollowHorizontalBar(float value) { SetNormalizedPosition(0, value); }
    void FollowVerticalBar(float value) { SetNormalizedPosition(1, value); }

    std::optional<int> draggingPointer_;
    Vector2 pointerAtStart_;
    Vector2 contentAtStart_;
    Vector2 contentBefore_;
    Rect reportedBounds_;
    Rect reportedView_;
};
