#pragma once

#include "engine/scene/StoredEvent.h"
#include "engine/ui/controls/Selectable.h"

/// The direction in which the value increases.
DESCRIBED_ENUM(TrackDirection, LeftToRight, RightToLeft, BottomToTop, TopToBottom);

/// The base class of sliders and scroll bars. The player drags the handle along its parent, the track. The parts are
/// placed by their anchors, so that they stay correct when the track is resized.
class TrackControl : public Selectable, public DragHandler {
public:
    static void Describe(Fields& fields);

    /// May be null.
    Ref<UiRect> handle;
    TrackDirection direction = TrackDirection::LeftToRight;
    StoredEvent<float> onValueChanged;

    float Value() const { return value_; }
    /// Sets the nearest allowed value. Invokes `onValueChanged` only if the value changes.
    void SetValue(float value);
    void SetValueSilently(float value);

    bool HasDragThreshold() const override { return false; }
    void WhenPressed(const PointerEvent& event) override;
    void WhenDragged(const PointerEvent& event) override;

protected:
    /// Returns the nearest allowed value.
    virtual float Allowed(float value) const = 0;
    virtual void ShowValue() = 0;
    /// Returns the rect in which the pointer's position is converted to a value, or null.
    virtual Ref<UiRect> Track() const;
    /// The position of the handle's centre, as a fraction of the track in the direction of increasing values.
    virtual float HandleShare() const = 0;
    /// Changes the value so that the centre of the handle moves to `share` (see `HandleShare`).
    virtual void MoveHandleTo(float share) = 0;

    /// Sets the anchors of `part` to the fractions `from` and `to` of its parent, in the direction of increasing
    /// values. Does not change the other axis.
    void Span(UiRect& part, float from, float to) const;

    void WhenEnabled() override;

private:
    int Axis() const;
    bool IsReversed() const;
    std::optional<float> ShareAt(const PointerEvent& event) const;

    float value_ = 0;
    /// The distance from the centre of the handle to the point where it was pressed, as a fraction of the track.
    float grip_ = 0;
};
