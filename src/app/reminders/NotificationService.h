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
    /// The id of its channel.
    std::string group;
    /// By the device's clock.
    DateTime deliveryTime;
    std::string largeIcon;
    std::string smallIcon;
};

/// Puts notifications before the player, without ever making a frame wait. Unless replaced it is the desktop's service,
/// which has no channels and shows the large icon only.
class NotificationService : public Qelt::OutsideService<NotificationService> {
public:
    /// On a desktop without a session bus, the first call also logs a warning.
    virtual bool IsAvailable();
    virtual void Show(const GameNotification& notification);
    virtual void Dismiss(int id);

private:
    /// Nothing until the desktop's service was looked for; null if there is none.
    std::optional<std::unique_ptr<DesktopNotifications>> desktop_;
};

}  // namespace Wn3
