#pragma once

#include "core/resources/ResourceMgr.h"

namespace Qelt::Act {

/// Loads an asset. If the asset does not exist, returns null without a log message, so that the caller can log a more
/// useful one.
template <class T>
Ref<T> LoadIfShipped(const std::string& path) {
    return ResourceMgr::ExistsPrefab(path) ? ResourceMgr::LoadResource<T>(path) : nullptr;
}

}  // namespace Qelt::Act
