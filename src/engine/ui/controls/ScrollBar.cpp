#include "engine/ui/controls/ScrollBar.h"

REGISTER_TYPE(ScrollBar);

namespace {

/// The minimum length of the handle, as a fraction of the track. Keeps the handle of a very long list large enough to
/// be dragged.
constexpr float kSmallestHandle = 0.12f;
/// If at least this fraction of the content is visible, the handle is hidden. Less than 1 because of rounding errors.
constexpr float kHandleOfWhole = 0.999f;

}  // namespace

void ScrollBar::Describe(Fields& fields) {
    TrackControl::Describe(fields);
    fields.Field("handleSize", &ScrollBar::handleSize_);
}

void ScrollBar::SetHandleSize(float share) {
    handleSize_ = std::max(Maths::Clamp01(share), kSmallestHandle);
    ShowValue();
}

void ScrollBar::ShowValue() {
    if (!handle) return;
    Span(*handle, HandleShare() - handleSize_ / 2, HandleShare() + handleSize_ / 2);
    handle->Owner().SetActive(handleSize_ < kHandleOfWhole);
}

float ScrollBar::HandleShare() const { return Value() * (1 - handleSize_) + handleSize_ / 2; }

void ScrollBar::MoveHandleTo(float share) {
    if (handleSize_ < 1) SetValue((share - handleSize_ / 2) / (1 - handleSize_));
}
