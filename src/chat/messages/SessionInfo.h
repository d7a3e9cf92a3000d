#pragma once

#include <string>

#include "base/OrderedMap.h"
#include "chat/messages/ChatMessage.h"

namespace Qelt::Chat {

/// One conversation, with a person or in a room.
struct SessionInfo {
    using JsonForm = RecordJson;
    static void Describe(Fields& fields) {
        fields.Field("latestMessage", &SessionInfo::latestMessage);
        fields.Field("hasLatestMessage", &SessionInfo::hasLatestMessage);
        fields.Field("meta", &SessionInfo::meta);
    }

    static SessionInfo CreateSessionInfo(ChatMessage latestMessage, OptionalText meta) {
        return {std::move(latestMessage), true, std::move(meta)};
    }
    static SessionInfo CreateSessionInfo(OptionalText meta) { return {.meta = std::move(meta)}; }

    ChatMessage latestMessage;
    /// False if there is no message yet, or if the conversation was cleared. Clearing does not change `latestMessage`.
    bool hasLatestMessage = false;
    /// Any text of the application. The chat does not use it.
    OptionalText meta;
};

/// The key is the channel id: the address of the other user or of the room, without a resource.
using SessionList = OrderedMap<std::string, SessionInfo>;

}  // namespace Qelt::Chat
