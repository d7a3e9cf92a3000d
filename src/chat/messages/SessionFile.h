#pragma once

#include <filesystem>

#include "base/ActionThread.h"
#include "chat/messages/SessionLines.h"

namespace Qelt::Chat {

/// The file with the conversation list of one user. Only the owner of the file can read it. A separate thread writes
/// it, in the order of the calls. The destructor waits for that thread.
class SessionFile {
public:
    /// If `savePath` is empty there is no file, and every write logs an error.
    SessionFile(const std::string& savePath, std::string userName);

    /// Reads the list and rewrites the file with one line per conversation. If the file cannot be read, it is kept and
    /// the list is empty.
    SessionList Replay();
    /// Appends a line without blocking. If that fails, logs an error and loses the line. When the file has grown to
    /// `kLeastGrownSize` and to twice the size that the list needs, rewrites it as `Replay` does.
    void SyncListToFile(SessionChange change);
    /// Blocks until all changes are written.
    void Flush() { writer_.Flush(); }

private:
    static constexpr uintmax_t kLeastGrownSize = 256 << 10;

    Status Append(const std::string& line);
    void Rewrite(const SessionList& list);
    void RewriteIfGrown();

    const std::filesystem::path path_;
    // Used only by the writer's thread.
    /// True if the last write failed, perhaps in the middle of a line.
    bool mayEndInsideLine_ = true;
    /// The size at which the file is rewritten.
    uintmax_t grownSize_ = kLeastGrownSize;

    ActionThread writer_;
};

}  // namespace Qelt::Chat
