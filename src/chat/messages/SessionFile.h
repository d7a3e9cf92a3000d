#pragma once

#include <filesystem>

#include "base/ActionThread.h"
#include "chat/messages/SessionLines.h"

namespace Qelt::Chat {

/// One user's conversation file, which only its owner can read. A thread of its own does all writing, in the order in
/// which it was asked for, and finishes before this object ends.
class SessionFile {
public:
    /// Without a folder there is no file, and every write is logged as a failure.
    SessionFile(const std::string& savePath, std::string userName);

    /// Reads the list, and has the file rewritten with a line for each entry. One that cannot be read is left alone.
    SessionList Replay();
    /// Returns at once. A failure is logged and loses that line. Now and then the file is rewritten as by `Replay`, so
    /// that it stays within twice what the list needs.
    void SyncListToFile(SessionChange change);
    /// Waits until all is written.
    void Flush() { writer_.Flush(); }

private:
    static constexpr uintmax_t kLeastGrownSize = 256 << 10;

    Status Append(const std::string& line);
    void Rewrite(const SessionList& list);
    void RewriteIfGrown();

    const std::filesystem::path path_;
    /// The writer's: whether the file may end in the middle of a line, which would spoil the next one too.
    bool mayEndInsideLine_ = true;
    /// The writer's: the size from which the file is rewritten.
    uintmax_t grownSize_ = kLeastGrownSize;

    ActionThread writer_;
};

}  // namespace Qelt::Chat
