#pragma once

#include <deque>

#include "net/socket/AsyncSocket.h"

/// The port of the screen stream and those who have connected to it. Only the newest gets pictures; the earlier ones
/// stay connected and get nothing more. Its end closes them all. For one thread; it never waits.
class ScreenViewers {
public:
    /// Beyond so many earlier viewers the oldest is closed.
    static constexpr size_t kMaxEarlierViewers = 16;

    /// Throws `std::system_error` when it cannot listen.
    explicit ScreenViewers(const Net::IPEndPoint& endPoint);
    ~ScreenViewers();

    /// Drops the newest viewer if it has gone, and lets another one in.
    void Update();

    /// The newest viewer, if it has taken all that it was sent; else null.
    Net::SocketPtr Ready() const { return newest_ && newest_->UnsentBytes() == 0 ? newest_ : nullptr; }

private:
    void Admit(Net::SocketPtr viewer);

    const Net::SocketPtr listener_;
    Net::SocketPtr newest_;
    std::deque<Net::SocketPtr> earlier_;
};
