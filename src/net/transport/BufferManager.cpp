#include "net/transport/BufferManager.h"

#include <mutex>
#include <utility>
#include <vector>

#include "base/Immortal.h"

namespace Net::Common {
namespace {

struct IdleBuffers {
    std::mutex mutex;
    std::vector<Bytes> stack;
};

}  // namespace

Bytes BufferManager::Pop() {
    IdleBuffers& idle = Immortal<IdleBuffers>();
    const std::lock_guard lock(idle.mutex);
    if (idle.stack.empty()) return Bytes(kBufferSize);
    Bytes buffer = std::move(idle.stack.back());
    idle.stack.pop_back();
    return buffer;
}

void BufferManager::Push(Bytes buffer) {
    if (buffer.size() != kBufferSize) return;
    IdleBuffers& idle = Immortal<IdleBuffers>();
    const std::lock_guard lock(idle.mutex);
    idle.stack.push_back(std::move(buffer));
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
