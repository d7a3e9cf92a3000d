#pragma once

#include <memory>
#include <string>

#include "base/ActionThread.h"

/// Shows notifications through the desktop's notification service (D-Bus). `Show` and `Dismiss` return immediately. A
/// separate thread sends the messages in order and logs errors.
class DesktopNotifications {
public:
    struct Notice {
        /// Chosen by the caller.
        int id = 0;
        std::string title;
        std::string body;
        /// An icon name from the desktop's icon theme, or the path of a picture.
        std::string icon;
    };

    /// Returns null if the environment variable `DBUS_SESSION_BUS_ADDRESS` is not set.
    static std::unique_ptr<DesktopNotifications> OnSessionBus();

    explicit DesktopNotifications(std::string busAddress);
    /// Waits until the pending messages are sent.
    ~DesktopNotifications();

    /// Replaces a shown notification with the same id.
    void Show(Notice notice);
    /// Does nothing if no notification with this id is shown.
    void Dismiss(int id);

private:
    class Service;

    void Call(std::function<void(Service&)> call);

    const std::unique_ptr<Service> service_;
    ActionThread thread_;
};
