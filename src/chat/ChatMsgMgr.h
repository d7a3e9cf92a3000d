#pragma once

#include "base/Xml.h"

namespace Qelt::Chat {

/// The inbox: a queue of received stanzas (the XML elements of XMPP). The connection's thread adds the stanzas. On the
/// main thread, `Update` dispatches a limited number of stanzas per frame.
class ChatMsgMgr {
public:
    static constexpr int MAX_INVOKE_COUNT = 50;
    static constexpr int MAX_INVOKE_TICK = 25;
    static constexpr size_t kMaxWaitingBytes = 16 << 20;

    static void Init() {}
    /// Any thread may call this. Adds the stanza even if the queue is full.
    static void AddMsg(XmlElement stanza);
    /// True if `kMaxWaitingBytes` are queued. An open connection then reads nothing until `Update` has made room.
    static bool IsFull();
    /// Dispatches at most `MAX_INVOKE_COUNT` stanzas, and stops after `MAX_INVOKE_TICK` milliseconds.
    static void Update();
    static void Clear();

    // Both dispatch one stanza immediately.
    static void InvokeRecvHook(const XmlElement& stanza);
    static void OnReceiveStanza(const XmlElement& stanza);
};

}  // namespace Qelt::Chat
