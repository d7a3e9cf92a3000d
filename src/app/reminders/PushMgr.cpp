#include "app/reminders/PushMgr.h"

#include <algorithm>

#include "base/SetIfNew.h"
#include "engine/scene/Scenes.h"

namespace Wn3 {

void PushMgr::Init() {
    if (m_MgrImp) return;
    m_State = true;
    m_MgrImp = Scenes::CreateLasting("PushManager")->AddComponent<NotificationManager>();
    m_MgrImp->Initialize({ChannelId, ChannelName, ChannelDesc});
}

void PushMgr::DeInit() {
    if (const Ref<NotificationManager> manager = std::exchange(m_MgrImp, nullptr)) Destroy(&manager->Owner());
}

void PushMgr::SetState(bool isOpen) {
    if (!SetIfNew(m_State, isOpen) || isOpen || !m_MgrImp) return;
    m_MgrImp->DismissAllNotifications();
    m_MgrImp->CancelAllNotifications();
}

void PushMgr::ScheduleNotification(int id, std::string title, std::string content, DateTime ntfTime,
                                   std::optional<std::string> icon) {
    if (!m_MgrImp || !m_State) return;
    const auto stillPending = [id](const NotificationManager::Entry& entry) {
        return entry.notification.id == id && !entry.scheduled;
    };
    if (std::ranges::any_of(m_MgrImp->Entries(), stillPending)) return;
    m_MgrImp->CancelNotification(id);

    std::optional<GameNotification> notification = m_MgrImp->CreateNotification();
    if (!notification) return;
    notification->id = id;
    notification->title = std::move(title);
    notification->body = std::move(content);
    notification->deliveryTime = ntfTime;
    notification->largeIcon = icon.value_or("icon_0");
    notification->smallIcon = "icon_1";
    m_MgrImp->ScheduleNotification(std::move(*notification)).reschedule = true;
}

void PushMgr::CancelNotification(int id) {
    if (!m_MgrImp) return;
    m_MgrImp->CancelNotification(id);
    m_MgrImp->DismissNotification(id);
}

}  // namespace Wn3
