#pragma once

#include "core/resources/ResourceMgr.h"

namespace Qelt::Act {

/// A load that says nothing of a missing asset, so that the caller's line, which can tell what it means, is the only
/// one.
template <class T>
Ref<T> LoadIfShipped(const std::string& path) {
    return ResourceMgr::ExistsPrefab(path) ? ResourceMgr::LoadResource<T>(path) : nullptr;
}

}  // namespace Qelt::Act
