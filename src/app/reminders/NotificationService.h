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
    /// The first question on a desktop without a session bus is answered with a warning too.
    virtual bool IsAvailable();
    virtual void Show(const GameNotification& notification);
    virtual void Dismiss(int id);

private:
    /// Nothing until it was looked for; null if there is none.
    std::optional<std::unique_ptr<DesktopNotifications>> desktop_;
};

}  // namespace Wn3
