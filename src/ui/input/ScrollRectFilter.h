#pragma once

#include <map>

#include "engine/ui/controls/ScrollArea.h"
#include "ui/input/UIEvent.h"

namespace Qelt {

class EventTriggerListener;

/// Filters the drags on the items of a list. Drags along the list scroll the list. Other drags are reported to the
/// item's listener. Several listeners can share a filter.
class ScrollRectFilter : public Component {
public:
    static void Describe(Fields& fields);

    Ref<ScrollArea> m_kScrollRect;
    /// A press that lasts this many seconds of game time, or longer, is not a click.
    float m_fClickableTime = 1;
    bool m_bVertical = false;

    /// Handles `Down`, `Click` and the three drag events, and ignores others. Invokes the listener's events even if the
    /// listener's `Enable` returns false.
    void FilterEvent(EventTriggerType kind, EventTriggerListener& listener, const PointerEvent& data);
    /// Called when the dragged item is disabled. If the drag scrolls the list, ends the drag of the list.
    void AbandonDrag(const PointerEvent& data);

private:
    bool RunsAlongList(const PointerEvent& data) const;
    void Scroll(EventTriggerType step, const PointerEvent& data);

    bool draggedSincePress_ = false;
    /// Whether the last drag of each finger scrolls the list.
    std::map<int, bool> scrolling_;
    double pressTime_ = 0;
};

}  // namespace Qelt
