#pragma once

#include <optional>

#include "engine/ui/pointer/PointerHandlers.h"
#include "ui/input/UIEvent.h"

/// Reports the drags of an object that stands for an army, by one finger at a time. If the object is switched off under
/// the finger, its drag ends there.
class UIDrag final : public Component, public DragHandler {
public:
    using Handler = Qelt::UIEvent::Listener;

    /// An empty handler leaves the earlier one in place.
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
    /// The last event of the drag under way.
    std::optional<PointerEvent> drag_;
};
