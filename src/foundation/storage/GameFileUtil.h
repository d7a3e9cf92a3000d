#pragma once

#include <optional>
#include <string>
#include <vector>

#include "base/Bytes.h"

/// File operations. A `relativePath` is appended to the persistent folder without a check, so it must not come from
/// an untrusted source. Other paths are used unchanged. Files are replaced atomically.
class GameFileUtil {
public:
    struct PathParts {
        /// Includes the last "/". Empty if the path has no "/".
        std::string directory;
        std::string name;
        std::string extension;
    };

    /// The persistent folder, with "/" at the end.
    static std::string GetWriteDir();
    static std::string writeFileDirectory() { return GetWriteDir(); }
    static std::string GetWritePath(const std::string& relativePath);

    /// Like `GetWritePath`, but returns an empty text for an empty path.
    static std::string FilePath(const std::string& relativePath);

    /// Returns the full path if the file exists.
    static std::optional<std::string> FileExist(const std::string& relativePath);

    // The next five functions return false if they fail, and log the reason. A missing file is not logged.

    static bool CreateFolderByFile(const std::string& filePath);
    static bool Save(ByteView buffer, const std::string& relativePath);
    static bool Save(std::u16string_view characters, const std::string& relativePath);

    static bool FileRemove(const std::string& relativePath);
    static bool Rename(const std::string& from, const std::string& to);

    // The next two functions write `info` and a line feed. If that fails, they log the error and throw
    // std::runtime_error.

    static void WriteFile(const std::string& relativePath, std::string_view info);
    static void AppendFile(const std::string& relativePath, std::string_view info);

    /// Returns an empty text if the file does not exist or cannot be read. Logs read errors.
    static std::string ReadFile(const std::string& relativePath);

    /// Returns the files in the directory, without subdirectories. Each path begins with `directory`. Returns an empty
    /// list if the directory does not exist.
    static std::vector<std::string> GetFileName(const std::string& directory);

    /// Returns all directories below `directory`, depth first. Returns links to directories, but does not follow them.
    /// Throws if `directory` does not exist.
    static std::vector<std::string> GetDirs(const std::string& directory);
    /// Returns the files in `root` and in each directory that `GetDirs` returns. Throws if `root` does not exist.
    static std::vector<std::string> GetAllFileName(const std::string& root);

    /// `name` includes the extension.
    static PathParts SeparateFileDirAndName(const std::string& fullName);
    static PathParts SeparateFileDirNameExt(const std::string& fullName);

    /// Accepts slashes and backslashes, also at the end. Throws std::invalid_argument if the path has no parent or the
    /// parent is the root.
    static std::string GetParentDir(const std::string& path);
};
