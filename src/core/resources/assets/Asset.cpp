/*
 * Lowers the reference count of a cache entry, directly or when delayed releases are due.
 */
#include "core/resources/assets/Asset.h"

#include "base/Log.h"
#include "engine/loop/Time.h"

namespace AB {

void Asset::Unload() {
    if (--references < 0) Log::Error("refCount < 0");
}

void Asset::Update() {
    for (float& left : delayUnloadTime) left -= Time::Delta();
    // Each due timer is erased and causes one `Unload`.
    for (size_t due = std::erase_if(delayUnloadTime, [](float left) { return left <= 0; }); due > 0; --due) Unload();
}

void Asset::Dispose() {
    asset = nullptr;
    OnDispose();
    assetPath.clear();
}

}  // namespace AB
