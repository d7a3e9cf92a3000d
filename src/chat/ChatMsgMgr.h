#pragma once

#include "base/Xml.h"

namespace Qelt::Chat {

/// Takes stanzas from the link's thread to the host's, at a pace that protects the host's frame.
class ChatMsgMgr {
public:
    static constexpr int MAX_INVOKE_COUNT = 50;
    static constexpr int MAX_INVOKE_TICK = 25;

    /// From any thread.
    static void AddMsg(XmlElement stanza);
    /// Dispatches `MAX_INVOKE_COUNT` stanzas at most, and begins none after `MAX_INVOKE_TICK` milliseconds.
    static void Update();
    static void Clear();
};

}  // namespace Qelt::Chat
