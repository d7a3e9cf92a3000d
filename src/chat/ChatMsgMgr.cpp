#include "chat/ChatMsgMgr.h"

#include <deque>
#include <mutex>

#include "base/Immortal.h"
#include "chat/ChatImplement.h"
#include "engine/loop/Time.h"

namespace Qelt::Chat {
namespace {

struct Inbox {
    std::mutex mutex;
    std::deque<XmlElement> mNetMsgQueue;
};

std::optional<XmlElement> TakeFromInbox() {
    Inbox& inbox = Immortal<Inbox>();
    const std::lock_guard lock(inbox.mutex);
    if (inbox.mNetMsgQueue.empty()) return std::nullopt;
    XmlElement stanza = std::move(inbox.mNetMsgQueue.front());
    inbox.mNetMsgQueue.pop_front();
    return stanza;
}

}  // namespace

void ChatMsgMgr::AddMsg(XmlElement stanza) {
    const std::lock_guard lock(Immortal<Inbox>().mutex);
    Immortal<Inbox>().mNetMsgQueue.push_back(std::move(stanza));
}

void ChatMsgMgr::Update() {
    const int64_t start = Time::TickMilliseconds();
    for (int count = 0; count < MAX_INVOKE_COUNT && Time::TickMilliseconds() - start <= MAX_INVOKE_TICK; ++count) {
        const std::optional<XmlElement> stanza = TakeFromInbox();
        if (!stanza) return;
        ChatImplement::OnReceiveStanza(*stanza);
    }
}

void ChatMsgMgr::Clear() {
    const std::lock_guard lock(Immortal<Inbox>().mutex);
    Immortal<Inbox>().mNetMsgQueue.clear();
}

}  // namespace Qelt::Chat
