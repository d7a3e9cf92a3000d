#pragma once

#include <map>

#include "engine/bundles/BundleFile.h"
#include "engine/bundles/Hash128.h"

/// The hashes of the bundles that ship with the program, except the built-in bundle. The list itself is also stored as
/// a bundle.
struct ShippedHashes {
    std::map<std::string, Hash128> byBundleName;

    Bytes ToBundle() const;
    static Result<ShippedHashes> FromBundle(Bytes file);
};
