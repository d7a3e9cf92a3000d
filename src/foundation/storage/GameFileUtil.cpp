/*
 * Reads, writes, lists and renames files, and splits paths. Parameters called `relativePath` are
 * resolved below the write directory, while other paths are used as given. Failed operations are
 * reported in three ways: functions with a bool result return false, `WriteFile` and `AppendFile`
 * throw, and `ReadFile` returns an empty text.
 */
#include "foundation/storage/GameFileUtil.h"

#include "base/Strings.h"
#include "base/Utf.h"
#include "core/log/D.h"
#include "engine/storage/Files.h"
#include "engine/storage/Folders.h"

using Qelt::D;

namespace {

bool Succeeded(const Status& status, void (*log)(std::string_view)) {
    if (!status) log(status.Error());
    return static_cast<bool>(status);
}

// For functions without a result, whose callers would otherwise not learn of the failure.
void Require(const Status& status, std::string_view operation) {
    if (status) return;
    D::Error("FileUtil.{0}: {1} ", operation, status.Error());
    throw std::runtime_error(status.Error());
}

}  // namespace

std::string GameFileUtil::GetWriteDir() { return Folders::Persistent().string() + "/"; }

std::string GameFileUtil::GetWritePath(const std::string& relativePath) { return GetWriteDir() + relativePath; }

std::string GameFileUtil::FilePath(const std::string& relativePath) {
    return relativePath.empty() ? "" : GetWritePath(relativePath);
}

std::optional<std::string> GameFileUtil::FileExist(const std::string& relativePath) {
    // An empty path would name the write directory itself.
    if (relativePath.empty() || !Files::Exists(GetWritePath(relativePath))) return std::nullopt;
    return GetWritePath(relativePath);
}

bool GameFileUtil::CreateFolderByFile(const std::string& filePath) {
    // Only '/' separates folders here. `a/b.txt` gives the folder `a/`, and a bare `b.txt` gives
    // an empty one, which is refused.
    const std::string directory = SeparateFileDirAndName(filePath).directory;
    if (directory.empty()) {
        D::Warning("CreateFolderByFile failed. not find '/'. filepath:" + filePath);
        return false;
    }
    return Succeeded(Files::CreateFolder(directory), D::Warning);
}

bool GameFileUtil::Save(ByteView buffer, const std::string& relativePath) {
    const std::string path = GetWritePath(relativePath);
    // Nothing is written if the folder could not be created.
    return CreateFolderByFile(path) && Succeeded(Files::Write(path, buffer), D::Error);
}

bool GameFileUtil::Save(std::u16string_view characters, const std::string& relativePath) {
    return Save(AsBytes(Utf::ToUtf8(characters)), relativePath);
}

bool GameFileUtil::FileRemove(const std::string& relativePath) {
    const auto path = FileExist(relativePath);
    // A missing file gives false without a log entry, as in `Rename`.
    return path && Succeeded(Files::Remove(*path), D::Warning);
}

bool GameFileUtil::Rename(const std::string& from, const std::string& to) {
    return Files::Exists(from) && Succeeded(Files::Rename(from, to), D::Error);
}

void GameFileUtil::WriteFile(const std::string& relativePath, std::string_view info) {
    Require(Files::WriteText(GetWritePath(relativePath), std::string(info) + '\n'), "WriteFile");
}

void GameFileUtil::AppendFile(const std::string& relativePath, std::string_view info) {
    Require(Files::Append(GetWritePath(relativePath), AsBytes(std::string(info) + '\n')), "AppendFile");
}

std::string GameFileUtil::ReadFile(const std::string& relativePath) {
    const auto path = FileExist(relativePath);
    // A missing file is not logged, and the caller cannot tell it from an empty one.
    if (!path) return "";
    const auto text = Files::ReadText(*path);
    if (text) return *text;
    D::Error("FileUtil.ReadFile {0}", text.Error());
    return "";
}

std::vector<std::string> GameFileUtil::GetFileName(const std::string& directory) {
    if (!Files::FolderExists(directory)) return {};
    const auto files = Files::FilesIn(directory);
    return std::vector<std::string>(files->begin(), files->end());
}

std::vector<std::string> GameFileUtil::GetDirs(const std::string& directory) {
    const auto children = Files::FoldersIn(directory);
    std::vector<std::string> directories;
    for (const auto& child : *children) {
        directories.push_back(child);
        // A link to a folder is listed but not entered, because a link to a parent folder could
        // make the recursion endless. Each folder comes before its subfolders: `a`, `a/x`, `b`.
        if (!std::filesystem::is_symlink(child)) std::ranges::move(GetDirs(child), std::back_inserter(directories));
    }
    return directories;
}

std::vector<std::string> GameFileUtil::GetAllFileName(const std::string& root) {
    // `GetDirs` leaves out `root`, so its own files are collected first.
    std::vector<std::string> files = GetFileName(root);
    for (const std::string& directory : GetDirs(root))
        std::ranges::move(GetFileName(directory), std::back_inserter(files));
    return files;
}

GameFileUtil::PathParts GameFileUtil::SeparateFileDirAndName(const std::string& fullName) {
    const size_t slash = fullName.rfind('/');
    const size_t nameStart = slash == std::string::npos ? 0 : slash + 1;
    return {fullName.substr(0, nameStart), fullName.substr(nameStart)};
}

GameFileUtil::PathParts GameFileUtil::SeparateFileDirNameExt(const std::string& fullName) {
    PathParts parts = SeparateFileDirAndName(fullName);
    // Searches only the name, so the dot in `v1.2/readme` does not count. The last dot decides:
    // `b.tar.gz` becomes `b.tar` and `gz`, and `.cfg` becomes an empty name with the extension
    // `cfg`.
    if (const size_t dot = parts.name.rfind('.'); dot != std::string::npos) {
        parts.extension = parts.name.substr(dot + 1);
        parts.name.resize(dot);
    }
    return parts;
}

std::string GameFileUtil::GetParentDir(const std::string& path) {
    const std::string slashed = Strings::ReplaceAll(path, "\\", "/");
    // The search starts one character before the end to skip a trailing slash: both `a/b` and
    // `a/b/` give `a`. Texts shorter than two characters are excluded, because `size() - 2` would
    // wrap around. `/a` and `a` have no parent here and throw.
    const size_t slash = slashed.size() < 2 ? std::string::npos : slashed.rfind('/', slashed.size() - 2);
    if (slash == 0 || slash == std::string::npos)
        throw std::invalid_argument(Format("\"{0}\" has no parent directory", path));
    return slashed.substr(0, slash);
}
