#pragma once

#include "engine/ui/controls/ScrollArea.h"

namespace Qelt::UI {

/// A scroll area that reports its drags, and can also pass its drags to an outer scroll area.
class QeltScrollRect : public ScrollArea {
public:
    static void Describe(Fields& fields);

    /// If false, drags are also sent to the nearest ancestor that handles drags.
    bool handleDrag = true;
    Callback<const PointerEvent&> onDrag;
    Callback<const PointerEvent&> onEndDrag;

    void WhenDragBegan(const PointerEvent& event) override;
    void WhenDragged(const PointerEvent& event) override;
    void WhenDragEnded(const PointerEvent& event) override;

protected:
    void WhenDisabled() override;

private:
    void ForwardToParent(void (DragHandler::*step)(const PointerEvent&), const PointerEvent& event);

    /// The latest event of the finger that drags the area. A later finger replaces an earlier one.
    std::optional<PointerEvent> drag_;
};

}  // namespace Qelt::UI
