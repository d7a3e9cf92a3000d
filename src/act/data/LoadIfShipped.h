#pragma once

#include "core/resources/ResourceMgr.h"

namespace Qelt::Act {

/// Loads an asset, or returns null without a log line if it does not exist. The caller can then log a more useful one.
template <class T>
Ref<T> LoadIfShipped(const std::string& path) {
    return ResourceMgr::ExistsPrefab(path) ? ResourceMgr::LoadResource<T>(path) : nullptr;
}

}  // namespace Qelt::Act
