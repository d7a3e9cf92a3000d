#pragma once

#include <chrono>
#include <cstdint>
#include <functional>

namespace Net {

/// Whether a socket can be read or written without blocking. Both are true after the socket has failed or was shut
/// down.
struct Readiness {
    bool read = false;
    bool write = false;

    bool operator==(const Readiness&) const = default;
};

/// The thread that waits for the watched sockets and runs their callbacks, one at a time. Starts at the first call and
/// never ends. Thread-safe. No lock is held during callbacks.
class SocketThread {
public:
    using WatchId = uint64_t;

    /// Calls `whenReady` repeatedly while the descriptor is ready for `wanted`.
    static WatchId Watch(int descriptor, Readiness wanted, std::function<void(Readiness)> whenReady);
    static void Change(WatchId watch, int descriptor, Readiness wanted);

    /// Call it before closing the descriptor. A last call of `whenReady` may still run after `Forget` returns.
    static void Forget(WatchId watch, int descriptor);

    static void Post(std::function<void()> action, std::chrono::milliseconds delay = {});
};

}  // namespace Net
