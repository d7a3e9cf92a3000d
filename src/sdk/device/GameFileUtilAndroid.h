#pragma once

#include "foundation/storage/GameFileUtil.h"

namespace Zorv {

/// Accesses files on Android's shared storage, which requires the storage permission. Logs failures, and throws only
/// where stated. A `relativePath` begins with "/" and is appended to the storage folder without checks, so it must not
/// come from untrusted input. Path parameters with other names are used unchanged.
class GameFileUtilAndroid {
public:
    using PathParts = GameFileUtil::PathParts;

    static bool HoldsPermission();
    /// Requests the permission from the player if it is missing. Does not wait for the player's answer.
    static void RequestExternal();

    /// Requests the permission if it is missing, and returns an empty path until it is granted. Caches the path.
    static std::string GetAndroidExternalStoragePath();
    static std::string GetWriteDir() { return GetAndroidExternalStoragePath(); }
    static std::string GetWritePath(const std::string& relativePath);
    /// Like `GetWritePath`, but returns an empty path for an empty `relativePath`.
    static std::string FilePath(const std::string& relativePath);
    /// Returns the full path if the file exists.
    static std::optional<std::string> FileExist(const std::string& relativePath);

    static bool CreateFolderByFile(const std::string& filePath) { return GameFileUtil::CreateFolderByFile(filePath); }
    static bool Save(ByteView buffer, const std::string& relativePath);
    static bool Save(std::u16string_view characters, const std::string& relativePath);
    static bool FileRemove(const std::string& relativePath);
    static bool Rename(const std::string& from, const std::string& to) { return GameFileUtil::Rename(from, to); }

    /// Overwrites the file with `info` and a line feed.
    static void WriteFile(const std::string& fileName, const std::string& info);
    /// Appends `info` and a line feed.
    static void AppendFile(const std::string& relativePath, const std::string& info);
    /// Returns an empty text if the file is missing or cannot be read.
    static std::string ReadFile(const std::string& fileName);

    // The next five functions call `GameFileUtil` and throw the same exceptions.

    static std::vector<std::string> GetFileName(const std::string& dirPath) {
        return GameFileUtil::GetFileName(dirPath);
    }
    static std::vector<std::string> GetDirs(const std::string& dirPath) { return GameFileUtil::GetDirs(dirPath); }
    static std::vector<std::string> GetAllFileName(const std::string& root) {
        return GameFileUtil::GetAllFileName(root);
    }
    static std::string GetParentDir(const std::string& path) { return GameFileUtil::GetParentDir(path); }
    static PathParts SeparateFileDirAndName(const std::string& path) {
        return GameFileUtil::SeparateFileDirAndName(path);
    }
    /// Throws std::invalid_argument if the name has no extension.
    static PathParts SeparateFileDirNameExt(const std::string& path);
};

}  // namespace Zorv
