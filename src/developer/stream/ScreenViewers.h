#pragma once

#include <deque>

#include "net/socket/AsyncSocket.h"

/// Listens for viewers of the screen stream. Only the newest viewer gets pictures; earlier viewers stay connected. The
/// destructor closes all connections. Not thread-safe. Does not block.
class ScreenViewers {
public:
    /// The maximum number of earlier viewers that stay connected. If there is one more, the oldest is disconnected.
    static constexpr size_t kMaxEarlierViewers = 16;

    /// Throws `std::system_error` if it cannot listen.
    explicit ScreenViewers(const Net::IPEndPoint& endPoint);
    ~ScreenViewers();

    /// Removes the newest viewer if it has disconnected, and accepts a waiting viewer.
    void Update();

    /// Returns the newest viewer if everything was sent to it, otherwise null.
    Net::SocketPtr ReadyViewer() const { return newest_ && newest_->UnsentBytes() == 0 ? newest_ : nullptr; }

private:
    void AddViewer(Net::SocketPtr viewer);

    const Net::SocketPtr listener_;
    Net::SocketPtr newest_;
    std::deque<Net::SocketPtr> earlier_;
};
