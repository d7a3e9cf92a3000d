#include "engine/ui/controls/ScrollBar.h"

REGISTER_TYPE(ScrollBar);

namespace {

/// However long the content is, the handle can be seen and taken hold of.
constexpr float kSmallestHandle = 0.12f;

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
    if (handle) Span(*handle, HandleShare() - handleSize_ / 2, HandleShare() + handleSize_ / 2);
}

float ScrollBar::HandleShare() const { return Value() * (1 - handleSize_) + handleSize_ / 2; }

void ScrollBar::MoveHandleTo(float share) {
    if (handleSize_ < 1) SetValue((share - handleSize_ / 2) / (1 - handleSize_));
}
