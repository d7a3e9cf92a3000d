#pragma once

#include <map>

#include "engine/ui/controls/ScrollArea.h"
#include "ui/input/UIEvent.h"

namespace Qelt {

class EventTriggerListener;

/// Decides for each gesture on the items of a list whether it scrolls the list or belongs to the item: a drag along
/// the list scrolls. One filter serves all listeners that point to it.
class ScrollRectFilter : public Component {
public:
    static void Describe(Fields& fields);

    Ref<ScrollArea> m_kScrollRect;
    /// A press of this many game seconds is no click any more.
    float m_fClickableTime = 1;
    bool m_bVertical = false;

    /// Heeds Down, Click and the three steps of a drag. It invokes the listener's events whatever its Enable says.
    void FilterEvent(EventTriggerType kind, EventTriggerListener& listener, const PointerEvent& data);
    /// For an item that goes away in the middle of a drag: the list is let go, and the item hears nothing.
    void AbandonDrag(const PointerEvent& data);

private:
    bool RunsAlongList(const PointerEvent& data) const;
    void Scroll(EventTriggerType step, const PointerEvent& data);

    bool draggedSincePress_ = false;
    /// For each finger, whether its latest drag scrolls the list.
    std::map<int, bool> scrolling_;
    double pressTime_ = 0;
};

}  // namespace Qelt
