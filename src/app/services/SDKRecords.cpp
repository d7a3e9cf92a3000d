#include "app/login/LPlayer.h"
#include "app/login/LoginMgr.h"
#include "app/login/PlatformInfo.h"
#include "app/services/SDK.h"
#include "app/services/SDKConfig.h"
#include "app/utilities/PlatformUtils.h"
#include "base/DateTime.h"
#include "base/Strings.h"
#include "core/entrance/AppInfo.h"
#include "core/entrance/Entrance.h"
#include "core/localization/LocalizationMgr.h"
#include "core/log/D.h"
#include "engine/loop/Time.h"
#include "net/utilities/NetUtils.h"
#include "sdk/analytics/SDKAnalytics.h"
#include "sdk/device/Foundation.h"

// The analytics server reads the fields of a record by position: first the common fields, then the fields of this kind
// of record, the caller's arguments and some empty fields.

using Qelt::AppInfo;
using Qelt::NetUtils;
using Qelt::SDKAnalytics;
using Zorv::Foundation;

namespace {

using RecordFields = std::vector<std::string>;
using Streams = SDKConfig::KinesisData;

struct Destination {
    const char* stream;
    const char* testStream;
    const char* partitionKey;
};

constexpr Destination kClicks{Streams::kinesisResource, Streams::kinesisResourceDev, Streams::kinesisEventName};
constexpr Destination kFirstTimeSteps{Streams::kinesisFTEResource, Streams::kinesisFTEResourceDev,
                                      Streams::kinesisFTEEventName};
constexpr Destination kGameEvents{Streams::kinesisEventResource, Streams::kinesisEventResourceDev,
                                  Streams::kinesisEventEventName};

constexpr size_t kArgumentFields = 5;
constexpr size_t kEmptyFields = 5;
constexpr char kNoEventId[] = "-1";

RecordFields CommonFields() {
    const std::string udid = PlatformInfo::I().GetUDID();
    const std::string playerId = std::to_string(Logic::LPlayer::I().PlayerID);
    return {
        Streams::game_cd,
        DateTime::FromUnixMilliseconds(Time::UtcMilliseconds()).ToString("yyyy-MM-dd HH:mm:ss.ffffff"),
        std::to_string(LoginMgr::I().GetLastLoginServerId()),
        kNoEventId,
        playerId,
        udid,
        Foundation::PlatformName(),
        AppInfo::BundleID().value_or(""),
        NetUtils::GetMd5(udid + playerId + std::to_string(Time::LocalTicks())),
    };
}

void SendRecord(const Destination& destination, const RecordFields& ownFields, SDK::Arguments args) {
    if (args.size() > kArgumentFields) Qelt::D::Error("打点事件参数过多....");
    args.resize(kArgumentFields);

    RecordFields fields = CommonFields();
    fields.insert(fields.end(), ownFields.begin(), ownFields.end());
    fields.insert(fields.end(), args.begin(), args.end());
    fields.resize(fields.size() + kEmptyFields);
    SDKAnalytics::TraceEventS(SDKAnalytics::Mode::Kinesis, destination.partitionKey,
                              SDKConfig::IsDebug ? destination.testStream : destination.stream,
                              Strings::Join(fields, "|"));
}

}  // namespace

void SDK::TraceEvent(const std::string& controlID, const std::string& fromPageID, const std::string& toPageID,
                     const std::string& responseTime, const std::string& responseStatus, const Arguments& args) {
    SendRecord(kClicks, {controlID, fromPageID, toPageID, responseTime, responseStatus}, args);
}

void SDK::TraceFTEEvent(const std::string& taskId, const std::string& taskType, const Arguments& args) {
    const std::string language = Qelt::Localization::LocalizationMgr::Language();
    const RecordFields fields = {
        taskId,
        taskType,
        AppInfo::Version().value_or(""),
        PlatformUtils::GetOSVersion(),
        Foundation::DeviceInfo(),
        "2",
        language,
        language,
        "",
        "-1",
        Qelt::Entrance::ClientIP(),
        Foundation::IOSAdvertisingID(),
        Foundation::IOSVendorID(),
        PlatformInfo::I().GetGAID(),
        PlatformInfo::I().GetAndroidID(),
        Device::UniqueId(),
        NetUtils::GetMacAddress(),
        "0",
        "0",
        "0",
        Foundation::CurrentNetworkName(),
        SDKAnalytics::GetADID(SDKAnalytics::Mode::Adjust).value_or(""),
        "",
    };
    SendRecord(kFirstTimeSteps, fields, args);
}

void SDK::TraceEventEvent(const std::string& event_name, const std::string& event_paramter) {
    SendRecord(kGameEvents, {event_name, event_paramter}, {});
}
