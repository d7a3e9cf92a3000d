/*
 * Keeps scheduled notifications in a list that a component on a lasting scene object checks in
 * every frame. Due ones leave the list in any case, and are shown only while the application is
 * paused. The ids of shown ones are kept so that they can be dismissed on return.
 */
#include "app/reminders/PushMgr.h"

#include <algorithm>

#include "base/Guard.h"
#include "base/SetIfNew.h"
#include "engine/loop/Application.h"
#include "engine/loop/Time.h"
#include "engine/scene/Scenes.h"

namespace Wn3 {

class PushMgr::Events final : public Component {
    void EachFrame() override { I().RemoveDue(/*show=*/Application::IsPaused()); }
    void WhenApplicationPaused(bool paused) override { I().OnApplicationPaused(paused); }
};

void PushMgr::Init() {
    // A repeated call must not add a second `Events`, and it leaves the current state alone.
    if (m_PushRoot) return;
    m_State = true;
    m_PushRoot = Scenes::CreateLasting("PushManager");
    m_PushRoot->AddComponent<Events>();
}

void PushMgr::DeInit() {
    if (const Ref<SceneObject> root = std::exchange(m_PushRoot, nullptr)) Destroy(root);
    scheduled_.clear();
    shownIds_.clear();
}

void PushMgr::SetState(bool isOpen) {
    // Goes on only when the state changes from open to closed.
    if (!SetIfNew(m_State, isOpen) || isOpen) return;
    scheduled_.clear();
    DismissAll();
}

void PushMgr::ScheduleNotification(int id, std::string title, std::string content, DateTime ntfTime,
                                   std::optional<std::string> icon) {
    if (!m_PushRoot || !m_State || !NotificationService::Current().IsAvailable()) return;
    const auto old = std::ranges::find(scheduled_, id, &GameNotification::id);
    if (old != scheduled_.end()) {
        if (!Application::IsPaused()) return;
        scheduled_.erase(old);
    }
    scheduled_.push_back({.id = id,
                          .title = std::move(title),
                          .body = std::move(content),
                          .group = ChannelId,
                          .deliveryTime = ntfTime,
                          .largeIcon = icon.value_or("icon_0"),
                          .smallIcon = "icon_1"});
}

void PushMgr::CancelNotification(int id) {
    std::erase_if(scheduled_, [id](const GameNotification& notification) { return notification.id == id; });
    if (shownIds_.erase(id) > 0) NotificationService::Current().Dismiss(id);
}

void PushMgr::OnApplicationPaused(bool paused) {
    // Discards what fell due in the foreground, before the next frame in the background could show
    // it.
    if (paused)
        RemoveDue(/*show=*/false);
    else
        DismissAll();
}

void PushMgr::RemoveDue(bool show) {
    if (scheduled_.empty()) return;
    std::vector<GameNotification> due;
    // Due notifications leave the list before the first one is shown, so a failing `Show` cannot
    // make them come up again in the next frame.
    std::erase_if(scheduled_, [&due, now = DateTime{Time::LocalTicks()}](const GameNotification& notification) {
        if (notification.deliveryTime > now) return false;
        due.push_back(notification);
        return true;
    });
    if (!show) return;
    for (const GameNotification& notification : due) {
        // Recorded before the call, so that the id is dismissed later even if `Show` throws
        // halfway.
        shownIds_.insert(notification.id);
        Guard([&] { NotificationService::Current().Show(notification); });
    }
}

void PushMgr::DismissAll() {
    // The set is emptied first, and each call has its own guard, so one failure does not keep the
    // other notifications on display.
    for (const int id : std::exchange(shownIds_, {})) Guard([&] { NotificationService::Current().Dismiss(id); });
}

}  // namespace Wn3
