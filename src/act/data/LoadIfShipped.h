#pragma once

#include "core/resources/ResourceMgr.h"

namespace Qelt::Act {

/// Loads an asset. Returns null if it does not exist. Logs nothing, so that the caller can log a more useful message.
template <class T>
Ref<T> LoadIfShipped(const std::string& path) {
    return ResourceMgr::ExistsPrefab(path) ? ResourceMgr::LoadResource<T>(path) : nullptr;
}

}  // namespace Qelt::Act
