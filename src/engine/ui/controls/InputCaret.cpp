/*
 * Draws rectangles over a label, either one blinking caret or the areas of a selection. Both go
 * through `ShowSelection`, and `blinkingSince_` decides whether `EachFrame` blinks them.
 */
#include "engine/ui/controls/InputCaret.h"

#include <cmath>

#include "engine/loop/Time.h"

namespace {

constexpr double kBlinkSeconds = 1.1;
constexpr float kWidthPerHeight = 0.07f;

}  // namespace

Ref<InputCaret> InputCaret::Over(UiComponent& label) {
    if (const auto existing = label.Owner().GetComponentBelow<InputCaret>(Among::All)) return existing;

    const Ref<SceneObject> object = SceneObject::Create("Caret", label.Owner());
    object->SetLayer(label.Owner().Layer());
    const Ref<InputCaret> caret = object->AddComponent<InputCaret>();
    caret->hitTarget = false;
    // The pivot is the origin of local coordinates, so it must equal the label's for the areas to
    // match the text.
    caret->GetRect().SetPivot(label.GetRect().Pivot());
    caret->GetRect().StretchOverParent();
    return caret;
}

void InputCaret::ShowCaret(Rect place, Color color) {
    const float scale = PixelsPerUnit();
    // A caret 40 pixels high is 2.8 wide, rounded to 3. Small text still gets one full pixel.
    const float width = std::max(1.0f, std::round(place.height * kWidthPerHeight * scale));
    place.x = std::round(place.x * scale - width / 2) / scale;
    place.width = width / scale;
    ShowSelection({place}, color);
    // Must follow `ShowSelection`, which clears it. Each call restarts the cycle with the visible
    // half.
    blinkingSince_ = Time::UnscaledSeconds();
}

void InputCaret::ShowSelection(std::vector<Rect> areas, Color color) {
    areas_ = std::move(areas);
    blinkingSince_.reset();
    SetCulled(false);
    SetColor(color);
    MarkMeshDirty();
}

void InputCaret::BuildMesh(UiMesh& mesh) {
    for (const Rect& area : areas_) mesh.AddRect(area, GetColor().ToColor32(), {});
}

void InputCaret::EachFrame() {
    if (!blinkingSince_) return;
    SetCulled(std::fmod(Time::UnscaledSeconds() - *blinkingSince_, kBlinkSeconds) > kBlinkSeconds / 2);
}
