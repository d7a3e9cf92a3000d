/*
 * Compares a list of entries with the local clock in every frame. The `scheduled` flag, which
 * follows the pause state, decides whether a due entry is shown or silently dropped. The ids of
 * shown entries move to a set, from which they are dismissed later.
 */
#include "app/reminders/NotificationManager.h"

#include "engine/loop/Application.h"
#include "engine/loop/Time.h"

namespace Wn3 {

std::optional<GameNotification> NotificationManager::CreateNotification() const {
    if (!NotificationService::Current().IsAvailable()) return std::nullopt;
    return GameNotification{.group = channel_.id};
}

NotificationManager::Entry& NotificationManager::ScheduleNotification(GameNotification notification) {
    return entries_.emplace_back(Entry{.notification = std::move(notification), .scheduled = Application::IsPaused()});
}

void NotificationManager::CancelNotification(int id) {
    std::erase_if(entries_, [id](const Entry& entry) { return entry.notification.id == id; });
}

void NotificationManager::DismissNotification(int id) {
    if (shown_.erase(id) > 0) NotificationService::Current().Dismiss(id);
}

void NotificationManager::DismissAllNotifications() {
    for (const int id : std::exchange(shown_, {})) NotificationService::Current().Dismiss(id);
}

void NotificationManager::WhenApplicationPaused(bool paused) {
    if (paused) {
        // Must come before the loop below: entries that are already due are still unscheduled here
        // and get dropped. Once marked, they would be shown in the next frame.
        SettleDueEntries();
    } else {
        DismissAllNotifications();
        std::erase_if(entries_, [](const Entry& entry) { return !entry.reschedule; });
    }
    for (Entry& entry : entries_) entry.scheduled = paused;
}

void NotificationManager::SettleDueEntries() {
    if (entries_.empty()) return;
    // The time is read once, so that the loop and the removal agree on which entries are due.
    const auto isDue = [now = DateTime{Time::LocalTicks()}](const Entry& entry) {
        return entry.notification.deliveryTime <= now;
    };
    for (const Entry& entry : entries_) {
        if (!entry.scheduled || !isDue(entry)) continue;
        shown_.insert(entry.notification.id);
        NotificationService::Current().Show(entry.notification);
    }
    std::erase_if(entries_, isDue);
}

}  // namespace Wn3
