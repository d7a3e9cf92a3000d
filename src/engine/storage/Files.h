#pragma once

#include <filesystem>
#include <string>

#include "base/Bytes.h"
#include "base/Result.h"

/// Whole files at a time, from any thread. Nothing throws; a failure names the path and the system's reason.
class Files {
public:
    using Path = std::filesystem::path;
    enum class Readers { Anyone, OwnerOnly };

    static constexpr size_t kMaxSize = size_t{1} << 30;

    /// True for a file, false for a folder.
    static bool Exists(const Path& file);
    static bool FolderExists(const Path& folder);

    static Result<Bytes> Read(const Path& file, size_t maxSize = kMaxSize);

    /// Reads UTF-8 unless a byte-order mark names UTF-16 or UTF-32. The result is valid UTF-8 without a mark.
    static Result<std::string> ReadText(const Path& file, size_t maxSize = kMaxSize);

    /// Writes beside the file and renames over it: whenever the program is killed, and however many write at once, the
    /// file has one whole content. Missing folders are made.
    static Status Write(const Path& file, ByteView content, Readers readers = Readers::Anyone);
    static Status WriteText(const Path& file, std::string_view text) { return Write(file, AsBytes(text)); }

    /// A missing file and its folders are made.
    static Status Append(const Path& file, ByteView content);

    /// Replaces a file at `to` in one step.
    static Status Rename(const Path& from, const Path& to);

    /// A file that is already gone is no failure.
    static Status Remove(const Path& file);
    static Status CreateFolder(const Path& folder);

    /// The full paths of what lies directly in the folder, in order of name.
    static Result<std::vector<Path>> FilesIn(const Path& folder);
    static Result<std::vector<Path>> FoldersIn(const Path& folder);
};
