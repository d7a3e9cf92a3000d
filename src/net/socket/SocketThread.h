#pragma once

#include <chrono>
#include <cstdint>
#include <functional>

namespace Net {

/// What a socket waits for, or has become ready for. A failed or ended socket is ready for both.
struct Readiness {
    bool read = false;
    bool write = false;

    bool operator==(const Readiness&) const = default;
};

/// The one thread that waits for all sockets and runs their callbacks, one at a time. It starts when first needed and
/// is never joined. Every function may be called from any thread; no lock is held while a callback runs.
class SocketThread {
public:
    using WatchId = uint64_t;

    /// Calls `whenReady` again and again for as long as the descriptor is ready for something wanted.
    static WatchId Watch(int descriptor, Readiness wanted, std::function<void(Readiness)> whenReady);
    static void Change(WatchId watch, int descriptor, Readiness wanted);

    /// Must come before the descriptor is closed. A call that has just begun still runs to its end.
    static void Forget(WatchId watch, int descriptor);

    static void Post(std::function<void()> action, std::chrono::milliseconds delay = {});
};

}  // namespace Net
