#pragma once

#include <map>

#include "engine/bundles/BundleFile.h"
#include "engine/bundles/Hash128.h"

/// The versions of the bundles that ship with the program. The file is itself a bundle.
struct ShippedHashes {
    std::map<std::string, Hash128> byBundleName;

    Bytes ToBundle() const;
    static Result<ShippedHashes> FromBundle(Bytes file);
};
