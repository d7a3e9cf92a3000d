#pragma once

#include <filesystem>
#include <string>

#include "base/Bytes.h"
#include "base/Result.h"

/// Reads and writes files, from any thread. Errors are returned, not thrown. They contain the path and the reason.
class Files {
public:
    using Path = std::filesystem::path;
    enum class Readers { Anyone, OwnerOnly };

    static constexpr size_t kMaxSize = size_t{1} << 30;

    /// Returns false for a folder.
    static bool Exists(const Path& file);
    static bool FolderExists(const Path& folder);

    static Result<Bytes> Read(const Path& file, size_t maxSize = kMaxSize);

    /// Reads UTF-8, or UTF-16 or UTF-32 if there is a byte-order mark. Returns valid UTF-8 without a mark.
    static Result<std::string> ReadText(const Path& file, size_t maxSize = kMaxSize);

    /// Writes a temporary file and renames it to `file`. `file` is therefore always complete, even if the program is
    /// killed or several threads write at once. Creates missing folders.
    static Status Write(const Path& file, ByteView content, Readers readers = Readers::Anyone);
    static Status WriteText(const Path& file, std::string_view text) { return Write(file, AsBytes(text)); }

    /// Creates the file and its folders if they are missing.
    static Status Append(const Path& file, ByteView content);

    /// Replaces an existing file at `to` atomically.
    static Status Rename(const Path& from, const Path& to);

    /// Succeeds if the file does not exist.
    static Status Remove(const Path& file);
    static Status CreateFolder(const Path& folder);

    /// Return the folder's direct children, sorted by name. Each path begins with `folder`.
    static Result<std::vector<Path>> FilesIn(const Path& folder);
    static Result<std::vector<Path>> FoldersIn(const Path& folder);
};
