#pragma once

#include "engine/tasks/Task.h"
#include "engine/ui/controls/Selectable.h"
#include "ui/input/UIEvent.h"

namespace Qelt {

/// The base of `EventTriggerListener` and `EventTriggerListenerWithoutDrag`. Reports press, release, click, drop and
/// selection, but not while the listener's control is disabled. By default, this is the control on the same object.
class PointerListener : public Component,
                        public PressHandler,
                        public ClickHandler,
                        public DropHandler,
                        public SelectHandler {
public:
    static void Describe(Fields& fields);

    UIEvent& onUp() { return onUp_; }
    UIEvent& onDown() { return onDown_; }
    /// Clicks are reported at the end of the frame, unless the listener is disabled before. Clicks that end a drag and
    /// clicks from a `ScrollRectFilter` are reported immediately.
    UIEvent& onClick() { return onClick_; }
    UIEvent& onDrop() { return onDrop_; }
    BaseEvent& onSelect() { return onSelect_; }
    BaseEvent& onDeselect() { return onDeselect_; }

    /// `eventType` is the name of the accessor, such as "onClick". Returns null for the selection events and for
    /// unknown names.
    virtual UIEvent* GetUIEventByType(std::string_view eventType);
    /// Logs a warning if the name is unknown or the handler is empty.
    void AddListener(std::string_view eventType, UIEvent::Listener handler);
    /// Removes all handlers if `handler` is empty. Logs a warning if the name is unknown.
    void RemoveListener(std::string_view eventType, const UIEvent::Listener& handler);

    /// False if the listener's control is not interactable or not running.
    bool Enable() const;
    /// Does nothing unless `Enable` is true.
    void TriggerEvent(const UIEvent& event, const PointerEvent& data);
    void TriggerEvent(const BaseEvent& event, const SelectionEvent& data);
    /// Invokes `onClick` at the end of the frame, without checking `Enable` again.
    Task DelayClick(PointerEvent data);

    void WhenPressed(const PointerEvent& data) override { TriggerEvent(onDown_, data); }
    void WhenReleased(const PointerEvent& data) override { TriggerEvent(onUp_, data); }
    void WhenClicked(const PointerEvent& data) override;
    void WhenDroppedOn(const PointerEvent& data) override { TriggerEvent(onDrop_, data); }
    void WhenSelected(const SelectionEvent& data) override { TriggerEvent(onSelect_, data); }
    void WhenDeselected(const SelectionEvent& data) override { TriggerEvent(onDeselect_, data); }

protected:
    /// Logs a warning with `eventType` if `event` is null or `handler` is empty.
    void AddTo(UIEvent* event, std::string_view eventType, UIEvent::Listener handler);
    void RemoveFrom(UIEvent* event, std::string_view eventType, const UIEvent::Listener& handler);

    void WhenCreated() override;
    /// An override must call the base function.
    void WhenDisabled() override;

private:
    UIEvent onUp_;
    UIEvent onDown_;
    UIEvent onClick_;
    UIEvent onDrop_;
    BaseEvent onSelect_;
    BaseEvent onDeselect_;
    Ref<Selectable> control_;
};

}  // namespace Qelt
