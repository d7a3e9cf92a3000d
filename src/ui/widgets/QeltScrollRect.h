#pragma once

#include "engine/ui/controls/ScrollArea.h"

namespace Qelt::UI {

/// A scroll area that tells of its drags and can share them with a scroller around it.
class QeltScrollRect : public ScrollArea {
public:
    static void Describe(Fields& fields);

    /// When false, the nearest ancestor that handles drags gets them too.
    bool handleDrag = true;
    Callback<const PointerEvent&> onDrag;
    Callback<const PointerEvent&> onEndDrag;

    void WhenDragBegan(const PointerEvent& event) override;
    void WhenDragged(const PointerEvent& event) override;
    void WhenDragEnded(const PointerEvent& event) override;

private:
    void PassUp(void (DragHandler::*step)(const PointerEvent&), const PointerEvent& event);
};

}  // namespace Qelt::UI
