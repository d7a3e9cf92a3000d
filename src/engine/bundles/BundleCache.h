#pragma once

#include "engine/bundles/BundleFile.h"
#include "engine/bundles/Hash128.h"

/// Downloaded bundles in the persistent folder. A file that no longer has the hash it was stored
/// under is logged and dropped when it is next asked for. Names ignore letter case. Safe on any thread.
class BundleCache {
public:
    /// Names come from a server and become file names: one that could lead out of a folder is refused everywhere.
    static Status CheckName(std::string_view name);

    static bool IsVersionCached(std::string_view name, const Hash128& hash);
    static Result<BundleFile> Open(std::string_view name, const Hash128& hash);
    static Result<BundleFile> OpenAnyVersion(std::string_view name);

    /// The caller has checked the file against its hash. Of the other versions only the oldest stays, until the new one
    /// has proved good.
    static Status Store(std::string_view name, const Hash128& hash, ByteView file);
    static void DropOtherVersions(std::string_view name, const Hash128& hash);
};
