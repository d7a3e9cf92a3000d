#include "sdk/device/ZorvOpenUDID.h"

#include "base/Digest.h"
#include "base/Format.h"
#include "base/Log.h"
#include "base/Strings.h"
#include "engine/device/SharedLibrary.h"
#include "engine/storage/Settings.h"
#include "sdk/device/GameFileUtilAndroid.h"
#include "sdk/log/FoundationLogger.h"

namespace Zorv {

namespace {

constexpr size_t kGuidBytes = 16;
constexpr char kZeroIdentifier[] = "00000000-0000-0000-0000-000000000000";

/// Replaces an identifier for the log, which shows only whether there is one.
std::string Masked(const std::string& identifier) { return identifier.empty() ? "" : FoundationLogger::kWithheld; }

void OnAdvertisingId(const AdvertisingId& answer, const GetADIDCallback& cb) {
    FoundationLogger::Log(Format("advertisingId = {0}, trackingEnabled = {1}, error = {2}", Masked(answer.id),
                                 answer.trackingEnabled, answer.error));
    ZorvOpenUDID::ADIDFinish = true;
    const bool success = answer.error.empty();
    if (success) {
        Settings::SetString(ZorvOpenUDID::KEY_ADID, answer.id);
        Settings::Flush();
    }
    if (cb) cb(success, answer.id);
    if (!success) GameFileUtilAndroid::RequestExternal();
}

}  // namespace

void ZorvOpenUDID::Init(bool judgetADID, GetADIDCallback cb) {
    VarifyAdvertisingID(judgetADID, std::move(cb));
    VarifyGoogleAID();
    VarifyAndroidID();
    VarifyGUID();
}

std::string ZorvOpenUDID::GetUDID() {
    useMirrorFile_ = GetADID().empty() || GameFileUtilAndroid::HoldsPermission();
    std::string udid = ReadUDID();
    if (udid.empty() && hasOldAccount_) {
        FoundationLogger::Log("Get Old UUID internnal is {udid}");
    } else {
        FoundationLogger::Log("Read New UUID is " + Masked(udid));
        FoundationLogger::Log("save New UUID is {udid}");
    }
    if (udid.empty()) udid = Compose();
    SaveUDID(udid);
    FoundationLogger::Log("PlatformInfo.GetUDID UDID = " + Masked(udid));
    return udid;
}

std::string ZorvOpenUDID::Compose() {
    const std::string androidId = VarifyAndroidID();
    const std::string adid = Settings::GetString(KEY_ADID);
    return adid.empty() ? androidId + "$" + GetGUID() : androidId + "@" + adid;
}

std::string ZorvOpenUDID::GetADID() {
    if (!ADIDFinish) Log::Error("error,get adid not complish in GetADID");
    return Settings::GetString(KEY_ADID);
}

std::string ZorvOpenUDID::GetGAID() { return Settings::GetString(KEY_GAID); }

std::string ZorvOpenUDID::GetDeviceUniqueIdentifier() {
    std::string id = Settings::GetString(KEY_DUID);
    if (id.empty() && Device::UniqueId() != kZeroIdentifier) id = Device::UniqueId();
    Settings::SetString(KEY_DUID, id);
    return id;
}

void ZorvOpenUDID::VarifyAdvertisingID(bool judgeADID, GetADIDCallback cb) {
    ADIDFinish = !judgeADID;
    const std::string stored = Settings::GetString(KEY_ADID);
    if (stored.empty()) {
        Device::RequestAdvertisingId([cb](const AdvertisingId& answer) { OnAdvertisingId(answer, cb); });
    } else if (cb) {
        cb(true, stored);
    }
}

void ZorvOpenUDID::VarifyGoogleAID() {
    if (!GetGAID().empty()) return;
    Foundation::RequestGoogleAdvertisingID([](const std::string& id) { Settings::SetString(KEY_GAID, id); });
}

std::string ZorvOpenUDID::VarifyAndroidID() {
    try {
        if (Settings::GetString(KEY_ANDROID_ID).empty())
            Settings::SetString(KEY_ANDROID_ID, Foundation::OpenUUIDs().at(0));
    } catch (const NotSupportedError& error) {
        Log::Warning(error.what());
        Log::Error("|anroidID is nil---error---|没有获取到，这种情况，平台提供的SDK做了处理，不会出现，出现则为bug");
    }
    return Settings::GetString(KEY_ANDROID_ID);
}

std::string ZorvOpenUDID::VarifyGUID() {
    if (Settings::GetString(KEY_GUID).empty()) {
        hasOldAccount_ = true;
        Settings::SetString(KEY_GUID, Strings::ToHex(SecureRandomBytes(kGuidBytes)));
    }
    return Settings::GetString(KEY_GUID);
}

std::string ZorvOpenUDID::GetUDidPath() {
    const std::string path = GameFileUtilAndroid::GetWritePath(
        Format("/MORVANE-ZORV-STORAGE/{0}/MORVANE-ZORV-NEWUDIDs", Device::Facts().productName));
    FoundationLogger::Log("GetUDidPath is " + path);
    return path;
}

std::string ZorvOpenUDID::ReadUDID() {
    std::string udid = Settings::GetString(MVX_UDID);
    FoundationLogger::Log("ReadUDID internnal is" + Masked(udid));
    if (udid.empty() && useMirrorFile_) {
        const std::string path = GetUDidPath();
        udid = GameFileUtilAndroid::ReadFile(path);
        FoundationLogger::Log(Format("ReadUDID externnal is {0} ,path is {1}", Masked(udid), path));
    }
    std::erase_if(udid, [](char letter) { return letter == '\n' || letter == '\r'; });
    return udid;
}

void ZorvOpenUDID::SaveUDID(const std::string& udid) {
    const std::string line = "SaveUDID externnal is" + Masked(udid);
    FoundationLogger::Log(line);
    if (useMirrorFile_) {
        GameFileUtilAndroid::WriteFile(GetUDidPath(), udid);
        FoundationLogger::Log(line);
    }
    Settings::SetString(MVX_UDID, udid);
    Settings::Flush();
}

}  // namespace Zorv
