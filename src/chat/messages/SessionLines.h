#pragma once

#include "chat/messages/SessionInfo.h"

// A conversation file has a line for each change: the channel id, the entry as JSON and whether it was deleted, each
// percent-encoded, with tabs between them.

namespace Qelt::Chat {

struct SessionChange {
    std::string channelID;
    std::optional<SessionInfo> sessionInfo;
    bool deleteFlag = false;
};

/// Without the line's end.
std::string SerializeSessionInfo(const SessionChange& change);
/// Logs why a line cannot be read.
std::optional<SessionChange> DeserializeSessionInfo(std::string_view line);

/// The list that a file's changes lead to. A line that cannot be read costs only itself.
SessionList ReplaySessionLines(std::string_view lines);
/// The shortest file that leads to the list.
std::string CompactSessionLines(const SessionList& list);

}  // namespace Qelt::Chat
