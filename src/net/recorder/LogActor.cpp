/*
 * Passes log records to the connected viewers and collects the texts that they send back.
 * `HandleInitialize` enters an actor in a global map, and `HandleClose` removes it. The static
 * methods copy the map's actors under its mutex and then work on the copy without that lock. Each
 * actor has a second mutex for its connection and its buffer of unread texts.
 */
#include "net/recorder/LogActor.h"

#include <algorithm>
#include <iterator>
#include <map>
#include <utility>

#include "base/Format.h"
#include "base/Immortal.h"
#include "base/Log.h"
#include "base/Utf.h"
#include "net/transport/IConnection.h"

namespace Logger {
namespace {

struct LogViewers {
    std::mutex mutex;
    std::map<std::string, std::shared_ptr<LogActor>> byKey;
};
Immortal<LogViewers> gLogViewers;

/// Returns a copy, because a failed send removes the viewer from `byKey`.
std::vector<std::shared_ptr<LogActor>> ConnectedViewers() {
    LogViewers& viewers = *gLogViewers;
    const std::lock_guard lock(viewers.mutex);
    // The shared pointers keep the actors alive even if they leave the map while the caller is
    // still using them.
    std::vector<std::shared_ptr<LogActor>> actors;
    for (const auto& [key, actor] : viewers.byKey) actors.push_back(actor);
    return actors;
}

}  // namespace

void LogActor::SendToAll(std::string_view prefix, std::string_view record) {
    for (const auto& actor : ConnectedViewers()) actor->Send(std::string(prefix).append(record));
}

void LogActor::LoadMessages(std::vector<std::string>& texts) {
    for (const auto& actor : ConnectedViewers()) actor->ReadMessages(texts);
}

void LogActor::Send(std::string_view text) {
    std::unique_lock lock(mutex_);
    // Holds the connection for the duration of the send, which runs without the lock so that
    // `Handle` and `ReadMessages` need not wait for it.
    const auto connection = connection_.lock();
    lock.unlock();
    if (connection && connection->Running()) connection->Send(AsBytes(text));
}

void LogActor::ReadMessages(std::vector<std::string>& texts) {
    const std::lock_guard lock(mutex_);
    std::ranges::move(unread_, std::back_inserter(texts));
    // Reading makes room for new texts, but `warnedOfDropping_` stays set.
    unread_.clear();
    unreadBytes_ = 0;
}

void LogActor::HandleInitialize(std::shared_ptr<Net::Common::IConnection> connection) {
    key_ = Format("{0}:{1}", connection->EndPoint().address, connection->EndPoint().port);
    LogViewers& viewers = *gLogViewers;
    // Takes both mutexes together with the deadlock avoidance of `std::scoped_lock`. No other
    // thread can then find the actor in the map before its connection is set.
    const std::scoped_lock lock(mutex_, viewers.mutex);
    connection_ = connection;
    viewers.byKey[key_] = shared_from_this();
}

void LogActor::Handle(Bytes message) {
    std::unique_lock lock(mutex_);
    // With 1,048,000 bytes unread, a text of 500 bytes still fits under the limit of 1,048,576,
    // but one of 600 is dropped.
    if (unread_.size() < kMaxUnreadTexts && unreadBytes_ + message.size() <= kMaxUnreadBytes) {
        unreadBytes_ += message.size();
        unread_.push_back(Utf::ReplaceMalformed(AsText(message)));
    } else if (!std::exchange(warnedOfDropping_, true)) {
        // Unlocks before logging, because a log listener could lead back to this actor, and the
        // mutex is not recursive.
        lock.unlock();
        ::Log::Warning(Format("Ignoring further text from the log viewer {0}: too much of it is unread", key_));
    }
}

void LogActor::HandleClose() {
    LogViewers& viewers = *gLogViewers;
    const std::lock_guard lock(viewers.mutex);
    // Do not erase by `key_`, because a new viewer with the same address and port may have replaced this viewer.
    std::erase_if(viewers.byKey, [this](const auto& entry) { return entry.second.get() == this; });
}

}  // namespace Logger
