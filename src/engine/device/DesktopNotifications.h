#pragma once

#include <memory>
#include <string>

/// Shows notifications through the desktop's service on a message bus. No call waits: a thread of its own does the
/// talking, in the order of the calls, and logs what goes wrong.
class DesktopNotifications {
public:
    struct Notice {
        /// The caller's own number.
        int id = 0;
        std::string title;
        std::string body;
        /// A name of the desktop's icon theme, or a path.
        std::string icon;
    };

    /// Null where the environment names no session bus.
    static std::unique_ptr<DesktopNotifications> OnSessionBus();

    explicit DesktopNotifications(std::string busAddress);
    /// What has been asked for is still done.
    ~DesktopNotifications();

    /// Takes the place of a shown notification with the same id.
    void Show(Notice notice);
    /// Does nothing unless a notification with this id was shown.
    void Dismiss(int id);

private:
    class Courier;

    std::shared_ptr<Courier> courier_;
};
