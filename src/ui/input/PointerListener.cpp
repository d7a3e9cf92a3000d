/*
 * Holds the events of an object and invokes them through `TriggerEvent`, which first asks
 * `Enable`. An ordinary click takes a longer way: `WhenClicked` checks `Enable` at once, and
 * `DelayClick` invokes `onClick` at the end of the frame. Listeners are added and removed by name
 * through the virtual `GetUIEventByType`, so a derived class can offer more names.
 */
#include "ui/input/PointerListener.h"

#include "core/log/D.h"
#include "engine/ui/pointer/PointerSystem.h"

namespace Qelt {

void PointerListener::Describe(Fields& fields) {
    Component::Describe(fields);
    fields.Field("m_selectComponent", &PointerListener::control_);
}

UIEvent* PointerListener::GetUIEventByType(std::string_view eventType) {
    if (eventType == "onClick") return &onClick_;
    if (eventType == "onDown") return &onDown_;
    if (eventType == "onUp") return &onUp_;
    if (eventType == "onDrop") return &onDrop_;
    return nullptr;
}

void PointerListener::AddListener(std::string_view eventType, UIEvent::Listener handler) {
    AddTo(GetUIEventByType(eventType), eventType, std::move(handler));
}

void PointerListener::RemoveListener(std::string_view eventType, const UIEvent::Listener& handler) {
    RemoveFrom(GetUIEventByType(eventType), eventType, handler);
}

// A listener without a control counts as enabled.
bool PointerListener::Enable() const { return !control_ || (control_->Interactable() && control_->IsRunning()); }

void PointerListener::TriggerEvent(const UIEvent& event, const PointerEvent& data) {
    if (Enable()) event.Invoke(Owner(), data);
}

void PointerListener::TriggerEvent(const BaseEvent& event, const SelectionEvent& data) {
    if (Enable()) event.Invoke(Owner(), data);
}

// Takes the event by value, because the caller's reference may be gone when the task resumes.
Task PointerListener::DelayClick(PointerEvent data) {
    co_await Wait::EndOfFrame();
    onClick_.Invoke(Owner(), data);
}

void PointerListener::WhenClicked(const PointerEvent& data) {
    if (data.dragging) {
        TriggerEvent(onClick_, data);
    } else if (Enable()) {
        StartTask(DelayClick(data));
    }
}

void PointerListener::AddTo(UIEvent* event, std::string_view eventType, UIEvent::Listener handler) {
    if (!event)
        return D::Warning("GameObject '{0}' 添加事件 '{1}' 监听失败: 该事件类型不存在", Owner().Name(), eventType);
    if (!handler)
        return D::Warning("GameObject '{0}' 添加事件 '{1}' 监听失败: 事件响应为空", Owner().Name(), eventType);
    event->Add(std::move(handler));
}

void PointerListener::RemoveFrom(UIEvent* event, std::string_view eventType, const UIEvent::Listener& handler) {
    if (!event)
        return D::Warning("GameObject '{0}' 移除事件 '{1}' 监听失败: 该事件类型不存在", Owner().Name(), eventType);
    if (handler == UIEvent::Listener()) {
        event->Clear();
    } else {
        event->Remove(handler);
    }
}

void PointerListener::WhenCreated() {
    // A control that is already set is kept. If the object has no `Selectable` either, `control_`
    // stays null.
    if (!control_) control_ = Owner().GetComponent<Selectable>();
}

void PointerListener::WhenDisabled() {
    // Drops clicks that are still waiting in `DelayClick`.
    StopAllTasks();
    PointerSystem::CancelPressOn(Owner());
}

}  // namespace Qelt
