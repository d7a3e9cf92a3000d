/*
 * Maps a value between two limits to a fraction of the track and back. `TrackControl` handles the
 * pointer and calls `SetNormalizedValue` through `MoveHandleTo`; `ShowValue` then places the
 * handle and the fill.
 */
#include "engine/ui/controls/Slider.h"

#include "engine/ui/graphics/Image.h"

REGISTER_TYPE(Slider);

void Slider::Describe(Fields& fields) {
    TrackControl::Describe(fields);
    fields.Field("fill", &Slider::fill);
    fields.Field("minValue", &Slider::minValue_);
    fields.Field("maxValue", &Slider::maxValue_);
    fields.Field("wholeNumbers", &Slider::wholeNumbers);
}

void Slider::SetRange(float min, float max) {
    minValue_ = min;
    maxValue_ = max;
    // Places the parts anew even if the value stays: 5 in 0 to 10 is at 0.5, but in 0 to 20 at
    // 0.25.
    SetValue(Value());
}

float Slider::NormalizedValue() const { return Maths::InverseLerp(minValue_, maxValue_, Value()); }

void Slider::SetNormalizedValue(float share) { SetValue(Maths::Lerp(minValue_, maxValue_, share)); }

float Slider::Allowed(float value) const {
    // Rounds before clamping, so that rounding cannot push the result past a limit.
    return Maths::Clamp(wholeNumbers ? std::round(value) : value, minValue_, maxValue_);
}

void Slider::ShowValue() {
    const float share = NormalizedValue();
    if (handle) Span(*handle, share, share);
    if (!fill) return;
    const Ref<Image> image = fill->Owner().GetComponent<Image>();
    if (image && image->Mode() == ImageMode::Filled) {
        image->SetFillAmount(share);
    } else {
        Span(*fill, 0, share);
    }
}

// Without a handle, the fill's parent is the track, so the slider still responds to the pointer.
Ref<UiRect> Slider::Track() const { return handle || !fill ? TrackControl::Track() : fill->ParentRect(); }
