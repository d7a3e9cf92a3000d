#pragma once

#include <condition_variable>
#include <filesystem>
#include <thread>

#include "base/ActionQueue.h"
#include "chat/messages/SessionLines.h"

namespace Qelt::Chat {

/// One user's conversation file, which only its owner can read. A thread of its own does all writing, in the order in
/// which it was asked for, and finishes before this object ends.
class SessionFile {
public:
    /// Without a folder there is no file, and every write is logged as a failure.
    SessionFile(const std::string& savePath, std::string userName);
    ~SessionFile();

    /// Reads the list, and has the file rewritten with a line for each entry. One that cannot be read is left alone.
    SessionList Replay();
    /// Returns at once. A failure is logged and loses that line.
    void SyncListToFile(SessionChange change);
    /// Waits until all is written.
    void Flush();

private:
    void Queue(std::function<void()> write);
    void WriteUntilStopped(std::stop_token stop);
    Status Append(const std::string& line);

    const std::filesystem::path path_;
    /// The writer's: whether the file may end in the middle of a line, which would spoil the next one too.
    bool mayEndInsideLine_ = true;

    ActionQueue writes_;
    std::mutex mutex_;
    std::condition_variable_any queued_;
    std::jthread writer_;
};

}  // namespace Qelt::Chat
