#pragma once

#include <optional>
#include <string>

#include "base/DateTime.h"
#include "engine/device/DesktopNotifications.h"
#include "sdk/modules/OutsideService.h"

namespace Wn3 {

struct GameNotification {
    int id = 0;
    std::string title;
    std::string body;
    /// The id of the notification's channel.
    std::string group;
    /// In the device's local time.
    DateTime deliveryTime;
    std::string largeIcon;
    std::string smallIcon;
};

/// Shows notifications on the device, without blocking. The default is the desktop's service, which has no channels and
/// shows only the large icon.
class NotificationService : public Qelt::OutsideService<NotificationService> {
public:
    /// Returns false on a desktop without a session bus; the first call then also logs a warning.
    virtual bool IsAvailable();
    virtual void Show(const GameNotification& notification);
    virtual void Dismiss(int id);

private:
    /// Set by the first `IsAvailable`. Null if there is no session bus.
    std::optional<std::unique_ptr<DesktopNotifications>> desktop_;
};

}  // namespace Wn3
