/*
 * Collects the transport's calls and messages under one mutex and lets tests poll them until an
 * expected one appears. The hooks run after the recording and outside the lock.
 */
#include "tests/support/RecordingHandler.h"

#include <tuple>

#include "base/Strings.h"
#include "tests/support/WaitUntil.h"

std::string RecordingHandler::Calls() const {
    const std::lock_guard lock(mutex_);
    return Strings::Join(calls_, " ");
}

std::vector<Bytes> RecordingHandler::Messages() const {
    const std::lock_guard lock(mutex_);
    return messages_;
}

std::shared_ptr<Net::Common::IConnection> RecordingHandler::Connection() const {
    const std::lock_guard lock(mutex_);
    return connection_;
}

std::string RecordingHandler::WaitForCall(std::string_view name) const {
    // Searches the joined text, so `name` can also span calls, such as "Initialize Connected".
    std::ignore = WaitUntil([&] { return Strings::Contains(Calls(), name); });
    return Calls();
}

std::vector<Bytes> RecordingHandler::WaitForMessages(size_t count) const {
    std::ignore = WaitUntil([&] {
        // Holds the lock only for one check, so that the transport can record between two polls.
        const std::lock_guard lock(mutex_);
        return messages_.size() >= count;
    });
    return Messages();
}

void RecordingHandler::HandleInitialize(std::shared_ptr<Net::Common::IConnection> connection) {
    const std::lock_guard lock(mutex_);
    connection_ = std::move(connection);
    calls_.push_back("Initialize");
}

void RecordingHandler::HandleConnected(bool connected) {
    Record(connected ? "Connected" : "Failed");
    // Dereferences the stored connection, so `HandleInitialize` must have come first if a hook is
    // set.
    if (connected && whenConnected) whenConnected(*Connection());
}

void RecordingHandler::Handle(Bytes message) {
    {
        // The lock ends with this block because the hook may call `Messages`, which locks the same
        // non-recursive mutex.
        const std::lock_guard lock(mutex_);
        messages_.push_back(message);
    }
    if (whenMessage) whenMessage(*Connection(), message);
}

void RecordingHandler::Record(std::string call) {
    const std::lock_guard lock(mutex_);
    calls_.push_back(std::move(call));
}
