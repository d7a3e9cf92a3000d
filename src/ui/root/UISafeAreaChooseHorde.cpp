/*
 * Lets the base class fit the area first and measures the right inset on its result, so a mirrored
 * cut-out on the left moves `rectTest` too.
 */
#include "ui/root/UISafeAreaChooseHorde.h"

#include "engine/platform/Screen.h"

namespace Qelt {

REGISTER_TYPE(UISafeAreaChooseHorde);

void UISafeAreaChooseHorde::Describe(Fields& fields) {
    UISafeArea::Describe(fields);
    fields.Field("rectTest", &UISafeAreaChooseHorde::rectTest);
}

Rect UISafeAreaChooseHorde::ApplySafeArea(Rect area) {
    const Rect applied = UISafeArea::ApplySafeArea(area);
    if (rectTest) rectTest->SetAnchoredPosition({Screen::Size().x - applied.XMax(), 0});
    return applied;
}

}  // namespace Qelt
