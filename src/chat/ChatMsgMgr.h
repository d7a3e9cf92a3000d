#pragma once

#include "base/Xml.h"

namespace Qelt::Chat {

/// Takes stanzas from the link's thread to the host's, at a pace that protects the host's frame.
class ChatMsgMgr {
public:
    static constexpr int MAX_INVOKE_COUNT = 50;
    static constexpr int MAX_INVOKE_TICK = 25;
    static constexpr size_t kMaxWaitingBytes = 16 << 20;

    /// Empty: the queue needs no preparing.
    static void Init() {}
    /// From any thread. It takes the stanza even when the queue is full.
    static void AddMsg(XmlElement stanza);
    /// Whether `kMaxWaitingBytes` wait. The link then reads no more until the host has caught up.
    static bool IsFull();
    /// Dispatches `MAX_INVOKE_COUNT` stanzas at most, and begins none after `MAX_INVOKE_TICK` milliseconds.
    static void Update();
    static void Clear();

    /// Dispatches one stanza at once.
    static void InvokeRecvHook(const XmlElement& stanza);
    /// Dispatches one stanza at once.
    static void OnReceiveStanza(const XmlElement& stanza);
};

}  // namespace Qelt::Chat
