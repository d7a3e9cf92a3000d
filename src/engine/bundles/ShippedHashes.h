#pragma once

#include <map>

#include "engine/bundles/BundleFile.h"
#include "engine/bundles/Hash128.h"

/// The engine's own manifest: which version of each bundle ships with the program. Its file is a bundle too.
struct ShippedHashes {
    std::map<std::string, Hash128> byBundleName;

    Bytes ToBundle() const;
    static Result<ShippedHashes> FromBundle(Bytes file);
};
