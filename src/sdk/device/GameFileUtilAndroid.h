#pragma once

#include "foundation/storage/GameFileUtil.h"

namespace Zorv {

/// Files on Android's shared storage. A `relativePath` begins with "/" and is appended to the storage root as it
/// stands, so it must not come from outside; without the storage permission it leads nowhere. Other paths are used as
/// given. Failures are logged, not thrown, unless said otherwise.
class GameFileUtilAndroid {
public:
    using PathParts = GameFileUtil::PathParts;

    static bool HoldsPermission();
    /// Asks the player for the permission if it is missing, without waiting for the answer.
    static void RequestExternal();

    /// Empty without the permission. Once known, it is kept.
    static std::string GetAndroidExternalStoragePath();
    static std::string GetWriteDir() { return GetAndroidExternalStoragePath(); }
    static std::string GetWritePath(const std::string& relativePath);
    /// Like `GetWritePath`, but empty for an empty path.
    static std::string FilePath(const std::string& relativePath);
    /// The full path, if the file exists.
    static std::optional<std::string> FileExist(const std::string& relativePath);

    static bool CreateFolderByFile(const std::string& filePath) { return GameFileUtil::CreateFolderByFile(filePath); }
    static bool Save(ByteView buffer, const std::string& relativePath);
    static bool Save(std::u16string_view characters, const std::string& relativePath);
    static bool FileRemove(const std::string& relativePath);
    static bool Rename(const std::string& from, const std::string& to) { return GameFileUtil::Rename(from, to); }

    /// Replaces the file by `info` and a line feed.
    static void WriteFile(const std::string& fileName, const std::string& info);
    /// Appends `info` and a line feed.
    static void AppendFile(const std::string& relativePath, const std::string& info);
    /// Empty for a missing file.
    static std::string ReadFile(const std::string& fileName);

    // As in `GameFileUtil`, with the same exceptions.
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
    /// Throws std::invalid_argument for a name without an extension.
    static PathParts SeparateFileDirNameExt(const std::string& path);
};

}  // namespace Zorv
