#pragma once

#include "app/reminders/NotificationManager.h"
#include "engine/scene/SceneObject.h"
#include "foundation/singletons/Ins.h"

namespace Wn3 {

/// The game's way to local notifications. Before `Init` nothing is scheduled or cancelled.
///
///     PushMgr::I().Init();
///     PushMgr::I().ScheduleNotification(1, "The chest is full", "Come and empty it.", inEightHours);
class PushMgr : public THelper::Ins<PushMgr> {
public:
    static constexpr char ChannelId[] = "Wn3_Channel";
    static constexpr char ChannelName[] = "Wn3_Channel";
    static constexpr char ChannelDesc[] = "Wn3_Channel";

    /// Switches notifications on. A second call does nothing.
    void Init();
    void DeInit();

    void SetOpen(bool isOpen) { SetState(isOpen); }
    /// Switching off dismisses and cancels all, and switching on brings nothing back.
    void SetState(bool isOpen);

    /// Replaces a scheduled notification with the same id, but gives way to one that is still pending.
    void ScheduleNotification(int id, std::string title, std::string content, DateTime ntfTime,
                              std::optional<std::string> icon = {});
    /// Also dismisses the notification, if it is shown.
    void CancelNotification(int id);

private:
    bool m_State = false;
    /// On the object "PushManager"; empty unless initialized.
    Ref<NotificationManager> m_MgrImp;
};

}  // namespace Wn3
