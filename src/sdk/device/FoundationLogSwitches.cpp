#include <map>
#include <mutex>

#include "base/Format.h"
#include "base/Immortal.h"
#include "base/Json.h"
#include "base/Log.h"
#include "engine/loop/StartupHook.h"
#include "engine/storage/Files.h"
#include "engine/storage/Folders.h"
#include "sdk/device/Foundation.h"

namespace Zorv {

namespace {

constexpr size_t kMaxSwitchFileSize = 1 << 16;

const StartupHook kReadSwitches(StartupHook::Moment::BeforeFirstScene, Foundation::ZorvFoundationRuntimeInit);

struct LogSwitches {
    std::mutex mutex;
    bool global = false;
    std::map<std::string, bool> byClass;
};

Immortal<LogSwitches> gLogSwitches;

}  // namespace

bool Foundation::DebugLogEnable(const std::string& className) {
    const std::lock_guard lock(gLogSwitches->mutex);
    const auto found = gLogSwitches->byClass.find(className);
    return gLogSwitches->global || (found != gLogSwitches->byClass.end() && found->second);
}

void Foundation::SetDebugLogEnableWithClassName(const std::string& className, bool isDebug) {
    const std::lock_guard lock(gLogSwitches->mutex);
    if (className == "Global") {
        gLogSwitches->global = true;
    } else if (!gLogSwitches->byClass.emplace(className, isDebug).second) {
        throw std::invalid_argument(Format("the log switch \"{0}\" is already set", className));
    }
}

void Foundation::SetDebugLogEnable(const std::string& className, bool isJsonString) {
    if (!isJsonString) return SetDebugLogEnableWithClassName(className, true);
    const Result<Json> switches = Json::Parse(className);
    if (!switches || !switches->IsObject()) return;
    for (const auto& [name, value] : switches->AsObject()) {
        if (!value.IsBool()) throw JsonTypeError(Format("the log switch \"{0}\" must be true or false", name));
        SetDebugLogEnableWithClassName(name, value.AsBool());
    }
}

void Foundation::GetLogConfigAtFile() {
    const std::filesystem::path file = Folders::Persistent() / "FoundationConfig";
    if (!Files::Exists(file)) return Log::Warning("Foundation : debug config file not exist.");
    try {
        const std::string text = *Files::ReadText(file, kMaxSwitchFileSize);
        if (text.empty()) return Log::Warning("Foundation : debug config file is empty.");
        SetDebugLogEnable(text, /*isJsonString=*/true);
    } catch (const std::exception& error) {
        Log::Error(Format("Foundation : debug config file: {0}", error.what()));
    }
}

void Foundation::ZorvFoundationRuntimeInit() { GetLogConfigAtFile(); }

}  // namespace Zorv
