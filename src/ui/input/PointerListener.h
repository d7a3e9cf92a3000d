#pragma once

#include "engine/tasks/Task.h"
#include "engine/ui/controls/Selectable.h"
#include "ui/input/UIEvent.h"

namespace Qelt {

/// What both event trigger listeners share: press, release, click, drop and selection as named events, silent while
/// the control on the same object cannot be used.
class PointerListener : public Component,
                        public PressHandler,
                        public ClickHandler,
                        public DropHandler,
                        public SelectHandler {
public:
    static void Describe(Fields& fields);

    UIEvent& onUp() { return onUp_; }
    UIEvent& onDown() { return onDown_; }
    /// Comes at the end of the frame, unless a drag is still going on. Whoever is switched off by then hears nothing,
    /// even if it is back.
    UIEvent& onClick() { return onClick_; }
    UIEvent& onDrop() { return onDrop_; }
    BaseEvent& onSelect() { return onSelect_; }
    BaseEvent& onDeselect() { return onDeselect_; }

    /// By the name of its accessor, letter for letter; null for any other name and for the selection events.
    virtual UIEvent* GetUIEventByType(std::string_view eventType);
    /// An unknown name or an empty handler is warned of.
    void AddListener(std::string_view eventType, UIEvent::Listener handler);
    /// An empty handler removes all. An unknown name is warned of.
    void RemoveListener(std::string_view eventType, const UIEvent::Listener& handler);

    /// False while the object has a control that is not interactable or not running.
    bool Enable() const;
    /// Invokes the event if Enable holds.
    void TriggerEvent(const UIEvent& event, const PointerEvent& data);
    void TriggerEvent(const BaseEvent& event, const SelectionEvent& data);
    /// Invokes onClick at the end of the frame, whatever Enable says by then.
    Task DelayClick(PointerEvent data);

    void WhenPressed(const PointerEvent& data) override { TriggerEvent(onDown_, data); }
    void WhenReleased(const PointerEvent& data) override { TriggerEvent(onUp_, data); }
    void WhenClicked(const PointerEvent& data) override;
    void WhenDroppedOn(const PointerEvent& data) override { TriggerEvent(onDrop_, data); }
    void WhenSelected(const SelectionEvent& data) override { TriggerEvent(onSelect_, data); }
    void WhenDeselected(const SelectionEvent& data) override { TriggerEvent(onDeselect_, data); }

protected:
    /// A null `event` is warned of under the name `eventType`.
    void AddTo(UIEvent* event, std::string_view eventType, UIEvent::Listener handler);
    void RemoveFrom(UIEvent* event, std::string_view eventType, const UIEvent::Listener& handler);

    void WhenCreated() override;
    /// An override calls this one.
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
