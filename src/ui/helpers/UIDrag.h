#pragma once

#include "engine/ui/pointer/PointerHandlers.h"
#include "ui/input/UIEvent.h"

/// Reports the drags of an object that stands for an army.
class UIDrag final : public Component, public DragHandler {
public:
    using Handler = Qelt::UIEvent::Listener;

    /// An empty handler leaves the earlier one in place.
    void Init(Handler dragStartCallBack, Handler dragCallBack, Handler dragEndCallBack, int id);

    void WhenDragBegan(const PointerEvent& event) override { onStart_(Owner(), event); }
    void WhenDragged(const PointerEvent& event) override { onDrag_(Owner(), event); }
    void WhenDragEnded(const PointerEvent& event) override { onEnd_(Owner(), event); }

    int armyId = 0;

private:
    Handler onStart_;
    Handler onDrag_;
    Handler onEnd_;
};
