#pragma once

#include <optional>

#include "engine/ui/pointer/PointerHandlers.h"
#include "ui/input/UIEvent.h"

/// Reports drags of its object, by one finger at a time. If the object is deactivated during a drag, reports the end of
/// the drag.
class UIDrag final : public Component, public DragHandler {
public:
    using Handler = Qelt::UIEvent::Listener;

    /// An empty handler does not replace the previous one.
    void Init(Handler dragStartCallBack, Handler dragCallBack, Handler dragEndCallBack, int id);

    void WhenDragBegan(const PointerEvent& event) override;
    void WhenDragged(const PointerEvent& event) override;
    void WhenDragEnded(const PointerEvent& event) override;
    void WhenDisabled() override;

    int armyId = 0;

private:
    Handler onStart_;
    Handler onDrag_;
    Handler onEnd_;
    /// The last event of the current drag, if any.
    std::optional<PointerEvent> drag_;
};
