/*
 * Stores each bundle version as a file named by its hash, in a folder named after the bundle in
 * lower case. Every public call checks the name before it builds a path from it. Open is the
 * central step: it compares the content with the hash, remembers the result for this run and
 * deletes what does not match. OpenAnyVersion goes through it for each candidate, while Store and
 * DropOtherVersions clear out old files by write time.
 */
#include "engine/bundles/BundleCache.h"

#include <algorithm>
#include <ranges>

#include "base/Format.h"
#include "base/Immortal.h"
#include "base/Log.h"
#include "base/Strings.h"
#include "engine/storage/Files.h"
#include "engine/storage/Folders.h"

namespace {

/// Remembers which files have the correct hash, so that each file is checked only once per run.
class VerifiedFiles {
public:
    void Add(const Files::Path& file) {
        const std::lock_guard lock(mutex_);
        versions_.insert(VersionOf(file));
    }

    bool Contains(const Files::Path& file) {
        const std::lock_guard lock(mutex_);
        return versions_.contains(VersionOf(file));
    }

private:
    using Version = std::pair<Files::Path, std::filesystem::file_time_type>;

    // The write time is part of the key, so a file that is written again with a new time has to be
    // checked again.
    static Version VersionOf(const Files::Path& file) {
        std::error_code missing;
        // With an error code the call does not throw; for a missing file it gives the lowest
        // possible time.
        return {file, std::filesystem::last_write_time(file, missing)};
    }

    std::mutex mutex_;
    std::set<Version> versions_;
};
Immortal<VerifiedFiles> gVerifiedFiles;

Files::Path FolderOf(std::string_view name) { return Folders::Persistent() / "BundleCache" / Strings::ToLower(name); }

std::vector<Files::Path> VersionsOf(std::string_view name) {
    Result<std::vector<Files::Path>> files = Files::FilesIn(FolderOf(name));
    // A folder that cannot be listed, for example before the first download, counts as having no
    // versions.
    return files ? std::move(*files) : std::vector<Files::Path>();
}

/// Returns the cached versions of the bundle except the one with `hash`, oldest first.
std::vector<Files::Path> OtherVersions(std::string_view name, const Hash128& hash) {
    std::vector<Files::Path> others = VersionsOf(name);
    std::erase(others, FolderOf(name) / hash.ToString());
    std::ranges::sort(others, {}, [](const Files::Path& file) {
        std::error_code missing;
        return std::filesystem::last_write_time(file, missing);
    });
    return others;
}

void Drop(const Files::Path& file) {
    // A failed deletion is only logged, so it does not turn a successful store into a failure.
    if (const Status removed = Files::Remove(file); !removed) Log::Warning(removed.Error());
}

}  // namespace

Status BundleCache::CheckName(std::string_view name) {
    // The name becomes one path component. With \"..\", for example, the cache would work directly
    // in the persistent folder.
    const auto isForbidden = [](char letter) { return letter == '/' || letter == '\\' || letter == '\0'; };
    if (name.empty() || name == "." || name == ".." || std::ranges::any_of(name, isForbidden)) {
        return Failure{Format("\"{0}\" is not allowed as the name of a bundle", name)};
    }
    return {};
}

// This is a full Open, so it may hash the whole file and delete it if it is damaged.
bool BundleCache::IsVersionCached(std::string_view name, const Hash128& hash) { return bool(Open(name, hash)); }

Result<BundleFile> BundleCache::Open(std::string_view name, const Hash128& hash) {
    if (const Status allowed = CheckName(name); !allowed) return Failure{allowed.Error()};
    const Files::Path file = FolderOf(name) / hash.ToString();
    if (!Files::Exists(file)) return Failure{"this version is not cached"};

    Result<BundleFile> bundle = BundleFile::Open(file);
    // The lookup comes first because hashing reads the whole file. A file that cannot be opened as
    // a bundle also fails here and is deleted below.
    if (bundle && (gVerifiedFiles->Contains(file) || Hash128::Of(bundle->AllBytes()) == hash)) {
        gVerifiedFiles->Add(file);
        return bundle;
    }
    Log::Warning(Format("The cached bundle {0} is damaged; deleting it", name));
    Drop(file);
    return Failure{"the cached file was damaged"};
}

Result<BundleFile> BundleCache::OpenAnyVersion(std::string_view name, std::filesystem::file_time_type after) {
    if (const Status allowed = CheckName(name); !allowed) return Failure{allowed.Error()};
    for (const Files::Path& file : VersionsOf(name)) {
        std::error_code missing;
        // A version written exactly at `after` is skipped. So is a file whose time cannot be read,
        // even with the default, because both times are then the minimum.
        if (std::filesystem::last_write_time(file, missing) <= after) continue;
        // The file name is the expected hash. A damaged version is deleted by Open, and the search
        // goes on through the list made beforehand.
        if (Result<BundleFile> bundle = Open(name, Hash128::Parse(file.filename().string()))) return bundle;
    }
    return Failure{"no version is cached"};
}

Status BundleCache::Store(std::string_view name, const Hash128& hash, ByteView file) {
    if (Status allowed = CheckName(name); !allowed) return allowed;
    // Written before anything is deleted, so a failed write leaves the older versions in place.
    if (Status written = Files::Write(FolderOf(name) / hash.ToString(), file); !written) return written;
    // The list starts with the oldest, which `drop(1)` passes over. If A and then B were cached
    // before the new version C, A and C remain and B is deleted.
    for (const Files::Path& version : OtherVersions(name, hash) | std::views::drop(1)) Drop(version);
    return {};
}

void BundleCache::DropOtherVersions(std::string_view name, const Hash128& hash) {
    if (!CheckName(name)) return;
    for (const Files::Path& version : OtherVersions(name, hash)) Drop(version);
}
