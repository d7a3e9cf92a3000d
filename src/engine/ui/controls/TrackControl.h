#pragma once

#include "engine/scene/StoredEvent.h"
#include "engine/ui/controls/Selectable.h"

/// The way in which a value grows.
DESCRIBED_ENUM(TrackDirection, LeftToRight, RightToLeft, BottomToTop, TopToBottom);

/// What sliders and scroll bars share: a value, and a handle that is dragged along its parent, the track. The parts
/// are moved by their anchors, so they follow the track's size by themselves.
class TrackControl : public Selectable, public DragHandler {
public:
    static void Describe(Fields& fields);

    /// May be empty.
    Ref<UiRect> handle;
    TrackDirection direction = TrackDirection::LeftToRight;
    StoredEvent<float> onValueChanged;

    float Value() const { return value_; }
    /// The event comes only when the value, held to what the control allows, is another.
    void SetValue(float value);
    void SetValueSilently(float value);

    bool WaitsForClearMovement() const override { return false; }
    void WhenPressed(const PointerEvent& event) override;
    void WhenDragged(const PointerEvent& event) override;

protected:
    /// The nearest value that the control can have.
    virtual float Allowed(float value) const = 0;
    virtual void ShowValue() = 0;
    /// The rect along which the pointer is measured, or empty.
    virtual Ref<UiRect> Track() const;
    /// Where the middle of the handle is, as a share of the track in the direction of growth.
    virtual float HandleShare() const = 0;
    /// `share` is where the pointer wants the middle of the handle, as in `HandleShare`.
    virtual void MoveHandleTo(float share) = 0;

    /// Anchors `part` to the stretch between two shares of its parent, leaving the other axis alone.
    void Span(UiRect& part, float from, float to) const;

    void WhenEnabled() override;

private:
    int Axis() const;
    bool IsReversed() const;
    std::optional<float> ShareAt(const PointerEvent& event) const;

    float value_ = 0;
    /// From the middle of the handle to where it was taken hold of.
    float grip_ = 0;
};
