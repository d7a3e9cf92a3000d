#pragma once

#include <set>
#include <vector>

#include "app/reminders/NotificationService.h"
#include "engine/scene/Component.h"

namespace Wn3 {

/// Holds notifications back for a player who is away. An entry is pending while the game is in front, scheduled while
/// it is in the background, and shown there when the device's clock reaches its time; one that falls due in front is
/// dropped. Coming back dismisses what is shown. Nothing is shown after the program has ended.
class NotificationManager final : public Component {
public:
    struct Channel {
        std::string id;
        std::string name;
        std::string description;
    };

    struct Entry {
        GameNotification notification;
        bool scheduled = false;
        /// Whether the player's return makes a scheduled entry pending again; otherwise it drops the entry.
        bool reschedule = false;
    };

    void Initialize(Channel channel) { channel_ = std::move(channel); }

    /// An empty one in the manager's channel; nothing where notifications cannot be shown.
    std::optional<GameNotification> CreateNotification() const;
    /// The entry is valid until the next call or frame.
    Entry& ScheduleNotification(GameNotification notification);
    /// Pending and scheduled ones.
    const std::vector<Entry>& Entries() const { return entries_; }

    void CancelNotification(int id);
    void CancelAllNotifications() { entries_.clear(); }
    void DismissNotification(int id);
    void DismissAllNotifications();

private:
    void EachFrame() override { SettleDueEntries(); }
    void WhenApplicationPaused(bool paused) override;
    void SettleDueEntries();

    Channel channel_;
    std::vector<Entry> entries_;
    std::set<int> shown_;
};

}  // namespace Wn3
