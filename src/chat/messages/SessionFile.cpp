/*
 * Keeps a user's conversation list in a file of lines, one for each change. Replay rebuilds the
 * list from the lines and queues a compact rewrite, and SyncListToFile queues an appended line.
 * When appending has made the file large enough, it is replayed and compacted again. The queued
 * tasks use this object's state, so it must outlive them.
 */
#include "chat/messages/SessionFile.h"

#include <algorithm>

#include "base/Log.h"
#include "chat/utils/Logger.h"
#include "engine/storage/Files.h"

namespace Qelt::Chat {
namespace {

constexpr std::string_view kSessionFileName = "sessionList";
/// A '\0' would cut off the file name. The shorter name could be that of another user's file.
constexpr char kInvalidFileNameChars[] = {'|', '@', '/', '\0'};

// The user name "a|b@c" gives the file name "sessionList_a_b_c". Without a save path the result is
// empty, which Append reports as a failure.
std::filesystem::path SessionFilePath(const std::string& savePath, std::string userName) {
    if (savePath.empty()) return {};
    for (const char invalid : kInvalidFileNameChars) std::ranges::replace(userName, invalid, '_');
    return std::filesystem::path(savePath) / Format("{0}_{1}", kSessionFileName, userName);
}

void LogFailedWriteBack(const std::string& reason) {
    Logger::LogError("write back session list fail! exception:" + reason);
}

}  // namespace

SessionFile::SessionFile(const std::string& savePath, std::string userName)
    : path_(SessionFilePath(savePath, std::move(userName))) {}

SessionList SessionFile::Replay() {
    if (!Files::Exists(path_)) return {};
    const Result<Bytes> content = Files::Read(path_);
    if (!content) {
        LogFailedWriteBack(content.Error());
        return {};
    }
    SessionList list = ReplaySessionLines(AsText(*content));
    // The task holds its own copy of the list, so the caller may change the returned one.
    writer_.Add([this, list] { Rewrite(list); });
    return list;
}

void SessionFile::Rewrite(const SessionList& list) {
    const std::string lines = CompactSessionLines(list);
    const Status written = Files::Write(path_, AsBytes(lines), Files::Readers::OwnerOnly);
    // A failed write may have left part of a line. Append then starts the next line on a new one.
    mayEndInsideLine_ = !written;
    if (!written) return LogFailedWriteBack(written.Error());
    // A compact text of 40000 bytes is rewritten at 80000, unless kLeastGrownSize is higher. The
    // minimum keeps short lists from being rewritten after every few changes.
    grownSize_ = std::max<uintmax_t>(kLeastGrownSize, 2 * lines.size());
}

void SessionFile::SyncListToFile(SessionChange change) {
    writer_.Add([this, change = std::move(change)] {
        const Status written = Append(SerializeSessionInfo(change) + '\n');
        mayEndInsideLine_ = !written;
        if (!written) return Log::Error(written.Error());
        RewriteIfGrown();
    });
}

void SessionFile::RewriteIfGrown() {
    std::error_code unknown;
    const uintmax_t size = std::filesystem::file_size(path_, unknown);
    // If the size cannot be read, the file stays as it is until a later change.
    if (unknown || size < grownSize_) return;
    grownSize_ = 2 * size;  // If rewriting fails, the next attempt is made at this size.
    const Result<Bytes> content = Files::Read(path_);
    if (!content) return LogFailedWriteBack(content.Error());
    Rewrite(ReplaySessionLines(AsText(*content)));
}

Status SessionFile::Append(const std::string& line) {
    if (path_.empty()) return Failure{"cannot save the conversation list: the chat has no save path"};
    if (!Files::Exists(path_)) return Files::Write(path_, AsBytes(line), Files::Readers::OwnerOnly);
    // The extra line break confines the damage to the broken line. Otherwise the new change would
    // be joined to it and lost as well.
    return Files::Append(path_, AsBytes(mayEndInsideLine_ ? '\n' + line : line));
}

}  // namespace Qelt::Chat
