/*
 * Connects to the desktop's notifications on first use and drops requests if there is no
 * connection.
 */
#include "app/reminders/NotificationService.h"

#include "base/Log.h"

namespace Wn3 {

bool NotificationService::IsAvailable() {
    // The outer optional records that the attempt was made, so a failure is neither retried nor
    // logged again.
    if (!desktop_) {
        desktop_ = DesktopNotifications::OnSessionBus();
        if (!*desktop_) Log::Warning("Notifications are not available, because DBUS_SESSION_BUS_ADDRESS is not set");
    }
    return *desktop_ != nullptr;
}

void NotificationService::Show(const GameNotification& notification) {
    if (IsAvailable())
        (*desktop_)->Show({notification.id, notification.title, notification.body, notification.largeIcon});
}

void NotificationService::Dismiss(int id) {
    if (IsAvailable()) (*desktop_)->Dismiss(id);
}

}  // namespace Wn3
