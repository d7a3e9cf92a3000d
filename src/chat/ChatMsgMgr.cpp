/*
 * Carries received stanzas from the thread that calls `AddMsg` to the one that calls `Update`,
 * which passes them on, oldest first, to `ChatImplement::OnReceiveStanza`. One mutex guards both
 * the queue and its byte count, and each function that changes one changes the other under the
 * same lock.
 */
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
    // The sum of `FootprintOf` over the queued stanzas.
    size_t waitingBytes = 0;
};
Immortal<Inbox> gInbox;

/// Estimates the memory that the element uses.
size_t FootprintOf(const XmlElement& element) {
    size_t bytes = sizeof element + element.name.size() + element.text.size();
    for (const auto& attribute : element.attributes)
        bytes += sizeof attribute + attribute.first.size() + attribute.second.size();
    for (const XmlElement& child : element.children) bytes += FootprintOf(child);
    return bytes;
}

std::optional<XmlElement> TakeFromInbox() {
    Inbox& inbox = *gInbox;
    const std::lock_guard lock(inbox.mutex);
    if (inbox.mNetMsgQueue.empty()) return std::nullopt;
    XmlElement stanza = std::move(inbox.mNetMsgQueue.front());
    inbox.mNetMsgQueue.pop_front();
    // Must subtract exactly what `AddMsg` added, or the unsigned total drifts and can wrap round.
    // Moving the stanza keeps its text sizes and child count, so the estimate is the same.
    inbox.waitingBytes -= FootprintOf(stanza);
    return stanza;
}

}  // namespace

void ChatMsgMgr::AddMsg(XmlElement stanza) {
    const std::lock_guard lock(gInbox->mutex);
    // Measured before the move below, which empties the stanza.
    gInbox->waitingBytes += FootprintOf(stanza);
    gInbox->mNetMsgQueue.push_back(std::move(stanza));
}

bool ChatMsgMgr::IsFull() {
    const std::lock_guard lock(gInbox->mutex);
    return gInbox->waitingBytes >= kMaxWaitingBytes;
}

void ChatMsgMgr::Update() {
    const int64_t start = Time::TickMilliseconds();
    for (int count = 0; count < MAX_INVOKE_COUNT && Time::TickMilliseconds() - start <= MAX_INVOKE_TICK; ++count) {
        const std::optional<XmlElement> stanza = TakeFromInbox();
        // The mutex is free again here, so the code that handles the stanza may itself use the
        // inbox without a deadlock.
        if (!stanza) return;
        InvokeRecvHook(*stanza);
    }
}

void ChatMsgMgr::Clear() {
    const std::lock_guard lock(gInbox->mutex);
    gInbox->mNetMsgQueue.clear();
    gInbox->waitingBytes = 0;
}

void ChatMsgMgr::InvokeRecvHook(const XmlElement& stanza) { OnReceiveStanza(stanza); }

void ChatMsgMgr::OnReceiveStanza(const XmlElement& stanza) { ChatImplement::OnReceiveStanza(stanza); }

}  // namespace Qelt::Chat
