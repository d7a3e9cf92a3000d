#include "sdk/device/GameFileUtilAndroid.h"

#include "base/Format.h"
#include "base/Immortal.h"
#include "base/Log.h"
#include "base/Strings.h"
#include "base/Utf.h"
#include "engine/device/AndroidBridge.h"
#include "engine/storage/Files.h"
#include "sdk/log/FoundationLogger.h"

namespace Zorv {

namespace {

constexpr char kPermission[] = "android.permission.WRITE_EXTERNAL_STORAGE";
constexpr int64_t kPermissionGranted = 0;

struct StorageState {
    bool canWrite = false;
    std::string root;
};

Immortal<StorageState> gStorage;

void AskForPermission() {
    try {
        AndroidBridge::Current().Activity().Call("requestPermissions", {kPermission});
    } catch (const AndroidError& error) {
        FoundationLogger::Log(error.what());
    }
}

std::string AskForRoot() {
    try {
        const AndroidValue folder =
            AndroidBridge::Current().CallStatic("android.os.Environment", "getExternalStorageDirectory", {});
        const std::string root = folder.Call("getAbsolutePath").AsText();
        FoundationLogger::Log("ExternalStoragePath is " + root);
        return root;
    } catch (const AndroidError& error) {
        FoundationLogger::Log(error.what());
        return "";
    }
}

}  // namespace

bool GameFileUtilAndroid::HoldsPermission() {
    try {
        const AndroidValue verdict = AndroidBridge::Current().Activity().Call("checkSelfPermission", {kPermission});
        return verdict.AsInteger() == kPermissionGranted;
    } catch (const AndroidError&) {
        return false;
    }
}

void GameFileUtilAndroid::RequestExternal() {
    FoundationLogger::Log("RequestExternal start");
    if (!HoldsPermission()) AskForPermission();
    FoundationLogger::Log("RequestExternal request perssion ");
    gStorage->canWrite = HoldsPermission();
    FoundationLogger::Log(Format("RequestExternal request {0} ", gStorage->canWrite));
}

std::string GameFileUtilAndroid::GetAndroidExternalStoragePath() {
    if (!gStorage->root.empty()) return gStorage->root;
    if (!gStorage->canWrite) RequestExternal();
    if (gStorage->canWrite) gStorage->root = AskForRoot();
    return gStorage->root;
}

std::string GameFileUtilAndroid::GetWritePath(const std::string& relativePath) {
    const std::string root = GetWriteDir();
    return root.empty() ? "" : root + relativePath;
}

std::string GameFileUtilAndroid::FilePath(const std::string& relativePath) {
    return relativePath.empty() ? "" : GetWritePath(relativePath);
}

std::optional<std::string> GameFileUtilAndroid::FileExist(const std::string& relativePath) {
    const std::string path = FilePath(relativePath);
    return Files::Exists(path) ? std::optional(path) : std::nullopt;
}

bool GameFileUtilAndroid::Save(ByteView buffer, const std::string& relativePath) {
    const std::string path = GetWritePath(relativePath);
    if (!CreateFolderByFile(path)) return false;
    const Status written = Files::Write(path, buffer);
    if (!written) Log::Error(written.Error());
    return static_cast<bool>(written);
}

bool GameFileUtilAndroid::Save(std::u16string_view characters, const std::string& relativePath) {
    return Save(AsBytes(Utf::ToUtf8(characters)), relativePath);
}

bool GameFileUtilAndroid::FileRemove(const std::string& relativePath) {
    const auto path = FileExist(relativePath);
    if (!path) return false;
    const Status removed = Files::Remove(*path);
    if (!removed) Log::Warning(removed.Error());
    return static_cast<bool>(removed);
}

void GameFileUtilAndroid::WriteFile(const std::string& fileName, const std::string& info) {
    if (fileName.empty()) return;
    const Status written = Files::Write(fileName, AsBytes(info + '\n'), Files::Readers::OwnerOnly);
    if (!written) return Log::Error("FileUtil.WriteFile: {{" + written.Error() + "}");
    FoundationLogger::Log(
        Format("WriteFile externnal is fileName = {0}, info = {1};", fileName, FoundationLogger::kWithheld));
}

void GameFileUtilAndroid::AppendFile(const std::string& relativePath, const std::string& info) {
    const std::string path = GetWritePath(relativePath);
    if (!Files::Exists(path)) return WriteFile(path, info);
    const Status appended = Files::Append(path, AsBytes(info + '\n'));
    if (!appended) Log::Error("FileUtil.AppendFile: {" + appended.Error() + "}");
}

std::string GameFileUtilAndroid::ReadFile(const std::string& fileName) {
    if (!Files::Exists(fileName)) return "";
    const auto text = Files::ReadText(fileName);
    if (text) return *text;
    Log::Error("FileUtil.ReadFile {" + text.Error() + "}");
    return "";
}

GameFileUtilAndroid::PathParts GameFileUtilAndroid::SeparateFileDirNameExt(const std::string& path) {
    if (!Strings::Contains(SeparateFileDirAndName(path).name, ".")) {
        throw std::invalid_argument(Format("\"{0}\" has no extension", path));
    }
    return GameFileUtil::SeparateFileDirNameExt(path);
}

}  // namespace Zorv
