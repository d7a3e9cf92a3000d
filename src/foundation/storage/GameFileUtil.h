#pragma once

#include <optional>
#include <string>
#include <vector>

#include "base/Bytes.h"

/// Files under the persistent folder. A `relativePath` is appended to the write directory as it stands, so it must not
/// come from outside; other paths are used as given. A file that is replaced has either its old or its new content.
class GameFileUtil {
public:
    struct PathParts {
        /// With its last "/"; empty if there is none.
        std::string directory;
        std::string name;
        std::string extension;
    };

    /// The persistent folder and a "/".
    static std::string GetWriteDir();
    static std::string writeFileDirectory() { return GetWriteDir(); }
    static std::string GetWritePath(const std::string& relativePath);

    /// Like `GetWritePath`, but empty for an empty path.
    static std::string FilePath(const std::string& relativePath);

    /// The full path, if the file exists.
    static std::optional<std::string> FileExist(const std::string& relativePath);

    /// False after a failure, which is logged.
    static bool CreateFolderByFile(const std::string& filePath);
    /// False after a failure, which is logged.
    static bool Save(ByteView buffer, const std::string& relativePath);
    /// False after a failure, which is logged.
    static bool Save(std::u16string_view characters, const std::string& relativePath);

    /// False where there is no such file, and after a failure, which is logged.
    static bool FileRemove(const std::string& relativePath);
    /// False where there is no such file, and after a failure, which is logged.
    static bool Rename(const std::string& from, const std::string& to);

    /// Replaces the file by `info` and a line feed. A failure is logged and thrown as std::runtime_error.
    static void WriteFile(const std::string& relativePath, std::string_view info);
    /// Appends `info` and a line feed. A failure is logged and thrown as std::runtime_error.
    static void AppendFile(const std::string& relativePath, std::string_view info);

    /// Empty for a missing file, and after a failure, which is logged.
    static std::string ReadFile(const std::string& relativePath);

    /// The full paths of the files directly in the directory; none if it is missing.
    static std::vector<std::string> GetFileName(const std::string& directory);

    /// All directories below `directory`, depth first, without following links to directories. Throws if it is missing.
    static std::vector<std::string> GetDirs(const std::string& directory);
    /// All files below `root`, without following links to directories. Throws for a missing directory.
    static std::vector<std::string> GetAllFileName(const std::string& root);

    /// Leaves the extension in the name.
    static PathParts SeparateFileDirAndName(const std::string& fullName);
    static PathParts SeparateFileDirNameExt(const std::string& fullName);

    /// Backslashes count as "/" and a trailing one is ignored. Throws std::invalid_argument if there is no parent.
    static std::string GetParentDir(const std::string& path);
};
