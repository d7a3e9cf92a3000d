#include "net/transport/SpareBuffers.h"

#include <algorithm>
#include <deque>
#include <mutex>

#include "base/Immortal.h"

namespace Net::Common {
namespace {

struct Spares {
    std::mutex mutex;
    /// The one given back last comes first.
    std::deque<Bytes> buffers;
    size_t bytes = 0;
};
Immortal<Spares> gSpares;

/// Empty when none fits. One that is far too large does not, or a queue of small frames could hold much memory.
Bytes TakeFitting(size_t size) {
    Spares& spares = *gSpares;
    const std::lock_guard lock(spares.mutex);
    const auto fitting = std::ranges::find_if(
        spares.buffers, [&](const Bytes& spare) { return size <= spare.capacity() && spare.capacity() <= 2 * size; });
    if (fitting == spares.buffers.end()) return {};
    Bytes buffer = std::move(*fitting);
    spares.buffers.erase(fitting);
    spares.bytes -= buffer.capacity();
    return buffer;
}

}  // namespace

Bytes SpareBuffers::Take(size_t size) {
    Bytes buffer = size < kSmallestKept ? Bytes() : TakeFitting(size);
    buffer.resize(size);
    return buffer;
}

void SpareBuffers::GiveBack(Bytes buffer) {
    if (buffer.capacity() < kSmallestKept || buffer.capacity() > kMostBytesKept) return;
    Spares& spares = *gSpares;
    const std::lock_guard lock(spares.mutex);
    spares.bytes += buffer.capacity();
    spares.buffers.push_front(std::move(buffer));
    for (; spares.bytes > kMostBytesKept; spares.buffers.pop_back()) spares.bytes -= spares.buffers.back().capacity();
}

}  // namespace Net::Common
