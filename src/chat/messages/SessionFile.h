#pragma once

#include <filesystem>

#include "base/ActionThread.h"
#include "chat/messages/SessionLines.h"

namespace Qelt::Chat {

/// The file with the conversation list of one user. Only the owner of the file can read it. A separate thread writes
/// the changes in the order of the calls. The destructor waits for that thread.
class SessionFile {
public:
    /// If `savePath` is empty, there is no file and each write logs an error.
    SessionFile(const std::string& savePath, std::string userName);

    /// Reads the list and rewrites the file with one line per conversation. If the file cannot be read, keeps the file
    /// and returns an empty list.
    SessionList Replay();
    /// Appends a line without blocking. If the write fails, logs an error and drops the line. When the file has grown
    /// to `grownSize_`, also rewrites the file with one line per conversation.
    void SyncListToFile(SessionChange change);
    /// Blocks until all pending writes have finished.
    void Flush() { writer_.Flush(); }

private:
    static constexpr uintmax_t kLeastGrownSize = 256 << 10;

    Status Append(const std::string& line);
    void Rewrite(const SessionList& list);
    void RewriteIfGrown();

    const std::filesystem::path path_;
    // The next two members are used only by the writer's thread.

    /// True if the file may end in the middle of a line: before the first write and after a failed write.
    bool mayEndInsideLine_ = true;
    /// The size at which the file is rewritten.
    uintmax_t grownSize_ = kLeastGrownSize;

    ActionThread writer_;
};

}  // namespace Qelt::Chat
