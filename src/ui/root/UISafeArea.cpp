/*
 * Fits the anchors of a rect to the safe area, at creation and again whenever the area changes.
 * `Refresh` compares the screen's area with the last one handled and passes a new one to the
 * virtual `ApplySafeArea`, so a changed option takes effect only with the next change of area.
 */
#include "ui/root/UISafeArea.h"

#include "base/Format.h"
#include "base/Log.h"
#include "engine/platform/Screen.h"
#include "engine/scene/SceneObject.h"

namespace Qelt {

REGISTER_TYPE(UISafeArea);

void UISafeArea::Describe(Fields& fields) {
    Component::Describe(fields);
    fields.Field("ConformX", &UISafeArea::ConformX);
    fields.Field("ConformY", &UISafeArea::ConformY);
    fields.Field("MirrorX", &UISafeArea::MirrorX);
}

Rect UISafeArea::ApplySafeArea(Rect area) {
    // Keeps the area as received. If the adjusted area were stored, `Refresh` could see a
    // difference in each frame.
    lastSafeArea_ = area;
    const Vector2 screen = Screen::Size();
    if (MirrorX) {
        const float cutOut = screen.x - area.width;
        area.width -= cutOut;
        // On a screen 2400 wide, a right cut-out of 120 gives x = 120 and width 2160, so the
        // anchors run from 0.05 to 0.95.
        if (area.x == 0) area.x = cutOut;
    }
    if (!ConformX) area = {0, area.y, screen.x, area.height};
    if (!ConformY) area = {area.x, 0, area.width, screen.y};

    panel_->SetAnchors({{area.x / screen.x, area.y / screen.y}, {area.XMax() / screen.x, area.YMax() / screen.y}});
    Log::Info(Format("New safe area applied to {0}: x={1}, y={2}, w={3}, h={4} on full extents w={5}, h={6}",
                     Owner().Name(), area.x, area.y, area.width, area.height, Screen::Width(), Screen::Height()));
    return area;
}

void UISafeArea::WhenCreated() {
    panel_ = Owner().GetComponent<UiRect>();
    if (panel_) return Refresh();
    Log::Error("Cannot apply safe area - no RectTransform found on " + Owner().Name());
    Destroy(&Owner());
}

void UISafeArea::Refresh() {
    // Avoids a division by zero. The stored area is unchanged, so a later frame tries again.
    if (!panel_ || Screen::Width() <= 0 || Screen::Height() <= 0) return;
    if (const Rect area = Screen::SafeArea(); area != lastSafeArea_) ApplySafeArea(area);
}

}  // namespace Qelt
