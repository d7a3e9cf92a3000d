#pragma once

#include <map>

#include "engine/ui/controls/ScrollArea.h"
#include "ui/input/UIEvent.h"

namespace Qelt {

class EventTriggerListener;

/// Filters the drags on the items of a list. Drags along the list scroll it, and other drags are reported to the item.
/// Several listeners can share a filter.
class ScrollRectFilter : public Component {
public:
    static void Describe(Fields& fields);

    Ref<ScrollArea> m_kScrollRect;
    /// A press that lasts this many seconds of game time, or longer, is not a click.
    float m_fClickableTime = 1;
    bool m_bVertical = false;

    /// Handles `Down`, `Click` and the three drag events, and ignores others. Invokes the listener's events even if its
    /// `Enable` is false.
    void FilterEvent(EventTriggerType kind, EventTriggerListener& listener, const PointerEvent& data);
    /// Ends the drag for the list without notifying the item. Called when the dragged item is disabled.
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
