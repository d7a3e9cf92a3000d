/*
 * Moves one item to the left in each frame and puts it back on the right once it has passed the
 * left limit.
 */
#include "app/components/AutoScroll.h"

#include "engine/loop/Time.h"
#include "engine/scene/SceneObject.h"

namespace Wn3 {

REGISTER_TYPE(AutoScroll);

void AutoScroll::Describe(Fields& fields) {
    fields.Field("speed", &AutoScroll::speed);
    fields.Field("tolerance", &AutoScroll::tolerance);
    fields.Field("scrollItem", &AutoScroll::scrollItem);
    fields.Field("viewport", &AutoScroll::viewport);
}

void AutoScroll::Reset() {
    if (scrollItem) scrollItem->SetAnchoredPosition({});
}

void AutoScroll::FirstFrame() {
    if (!viewport) viewport = Owner().GetComponent<UiRect>();
}

void AutoScroll::EachFrame() {
    // A missing item or viewport counts as width 0, so one test covers these cases and an empty
    // item.
    const float width = scrollItem && viewport ? scrollItem->Size().x : 0;
    if (width == 0) return;
    const Vector2 place = scrollItem->AnchoredPosition();
    // With width 100 and tolerance 10, the item jumps once its x is below -90. In a viewport 300
    // wide it continues at x = 310, with y set to 0.
    const bool isOutside = tolerance - place.x > width;
    scrollItem->SetAnchoredPosition(isOutside ? Vector2{viewport->Size().x + tolerance, 0}
                                              : Vector2{place.x - speed * Time::Delta(), place.y});
}

}  // namespace Wn3
