#pragma once

#include "chat/messages/SessionInfo.h"

// A conversation file has one line for each change. A line has three fields, separated by tabs: the channel id, the
// conversation as JSON, and "True" if the conversation was deleted, otherwise "False". The fields are percent-encoded,
// with "+" for a space.

namespace Qelt::Chat {

struct SessionChange {
    std::string channelID;
    std::optional<SessionInfo> sessionInfo;
    bool deleteFlag = false;
};

/// Returns the line without a line break.
std::string SerializeSessionInfo(const SessionChange& change);
/// Returns nothing and logs an error if the line is malformed.
std::optional<SessionChange> DeserializeSessionInfo(std::string_view line);

/// Applies the changes in order and returns the resulting list. Skips malformed lines, and lines whose message is older
/// than the message in the list.
SessionList ReplaySessionLines(std::string_view lines);
/// Returns the content of a file with one line for each conversation.
std::string CompactSessionLines(const SessionList& list);

}  // namespace Qelt::Chat
