#pragma once

#include "engine/bundles/BundleFile.h"
#include "engine/bundles/Hash128.h"

/// The cache of downloaded bundles in the persistent folder. The hash of a file is checked when the file is first
/// opened in a run. Damaged files are logged and deleted. Names ignore letter case. Thread-safe.
class BundleCache {
public:
    /// Fails if `name` is empty or could address another folder. Names come from a server and are used as folder names.
    static Status CheckName(std::string_view name);

    static bool IsVersionCached(std::string_view name, const Hash128& hash);
    static Result<BundleFile> Open(std::string_view name, const Hash128& hash);
    /// Considers only versions that were cached after the time `after`.
    static Result<BundleFile> OpenAnyVersion(
        std::string_view name, std::filesystem::file_time_type after = std::filesystem::file_time_type::min());

    /// Caches a downloaded bundle. `hash` must be the hash of `file`. Also keeps the oldest cached version, as a
    /// fallback until `DropOtherVersions` is called. Deletes all other versions.
    static Status Store(std::string_view name, const Hash128& hash, ByteView file);
    static void DropOtherVersions(std::string_view name, const Hash128& hash);
};
