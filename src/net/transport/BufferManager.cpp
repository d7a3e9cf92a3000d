/*
 * Recycles receive buffers of one fixed size through a list under a mutex, and creates a new one
 * when the list is empty.
 */
#include "net/transport/BufferManager.h"

#include <mutex>
#include <utility>

#include "base/Immortal.h"
#include "foundation/utilities/ObjectPool.h"

namespace Net::Common {
namespace {

struct IdleBuffers {
    std::mutex mutex;
    ObjectPool<Bytes> pool;
};
Immortal<IdleBuffers> gIdleBuffers;

}  // namespace

Bytes BufferManager::Pop() {
    IdleBuffers& idle = *gIdleBuffers;
    const std::lock_guard lock(idle.mutex);
    return idle.pool.Count() > 0 ? idle.pool.Get() : Bytes(kBufferSize);
}

void BufferManager::Push(Bytes buffer) {
    // `SplitPack` may have doubled a buffer to 8192 bytes. Dropping it keeps the pool to the one
    // size that the range in `Alloc` assumes. The empty buffer from a repeated `Free` is dropped
    // too.
    if (buffer.size() != kBufferSize) return;
    IdleBuffers& idle = *gIdleBuffers;
    const std::lock_guard lock(idle.mutex);
    idle.pool.Release(std::move(buffer));
}

void BufferManager::Alloc(ReceiveContext& context) {
    context.buffer = Pop();
    context.SetRange(0, kBufferSize);
}

void BufferManager::Free(ReceiveContext& context) {
    Push(std::exchange(context.buffer, {}));
    context.SetRange(0, 0);
}

}  // namespace Net::Common
