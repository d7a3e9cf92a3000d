#pragma once

#include <set>
#include <vector>

#include "app/reminders/NotificationService.h"
#include "engine/scene/SceneObject.h"
#include "foundation/singletons/Ins.h"

namespace Wn3 {

/// Local notifications. If the game is in the background at the delivery time, the notification is shown. Otherwise the
/// notification is discarded. When the player returns, all shown notifications are dismissed. Nothing is shown after
/// the program has ended.
///
///     PushMgr::I().Init();
///     PushMgr::I().ScheduleNotification(1, "The chest is full", "Come and empty it.", inEightHours);
class PushMgr : public THelper::Ins<PushMgr> {
public:
    static constexpr char ChannelId[] = "Wn3_Channel";
    static constexpr char ChannelName[] = "Wn3_Channel";
    static constexpr char ChannelDesc[] = "Wn3_Channel";

    /// Switches notifications on. Without this call, `ScheduleNotification` does nothing.
    void Init();
    /// Cancels all scheduled notifications. Does not dismiss notifications that are shown.
    void DeInit();

    void SetOpen(bool isOpen) { SetState(isOpen); }
    /// Switching off dismisses and cancels all notifications; switching on does not restore them.
    void SetState(bool isOpen);

    /// A notification with the same id may already be scheduled. If the game is in the background, the new notification
    /// then replaces the old notification. If the game is in the foreground, the new notification is ignored.
    void ScheduleNotification(int id, std::string title, std::string content, DateTime ntfTime,
                              std::optional<std::string> icon = {});
    /// Also dismisses the notification if it is shown.
    void CancelNotification(int id);

private:
    class Events;

    void OnApplicationPaused(bool paused);
    void RemoveDue(bool show);
    void DismissAll();

    bool m_State = false;
    /// Null before `Init` and after `DeInit`.
    Ref<SceneObject> m_PushRoot;
    std::vector<GameNotification> scheduled_;
    std::set<int> shownIds_;
};

}  // namespace Wn3
