/*
 * Keeps event records in a local file in place of a remote stream. `Put` blanks the device's
 * identifiers in the data, builds one JSON object and passes it to `AppendLine`, which extends the
 * file or starts a new one. No state is kept between calls, so the file's size on disk alone
 * decides when it is renamed. The callback runs before `Put` returns.
 */
#include "sdk/analytics/EventStreamService.h"

#include "base/Json.h"
#include "base/Strings.h"
#include "core/log/D.h"
#include "engine/device/Device.h"
#include "engine/storage/Files.h"
#include "engine/storage/Folders.h"
#include "engine/storage/Settings.h"
#include "net/utilities/NetUtils.h"
#include "sdk/device/ZorvOpenUDID.h"
#include "sdk/log/FoundationLogger.h"

namespace Qelt {

namespace {

std::string WithoutSecrets(std::string data) {
    using Zorv::ZorvOpenUDID;
    std::vector<std::string> secrets{Device::UniqueId(), NetUtils::GetMacAddress()};
    for (const char* key : {ZorvOpenUDID::KEY_GUID, ZorvOpenUDID::KEY_ADID, ZorvOpenUDID::KEY_GAID,
                            ZorvOpenUDID::KEY_ANDROID_ID, ZorvOpenUDID::KEY_DUID}) {
        secrets.push_back(Settings::GetString(key));
    }
    // Replace the longest first, because one secret may contain another.
    std::ranges::sort(secrets, std::greater(), &std::string::size);
    // Example: for the secrets "abc" and "abcdef", replacing "abc" first would leave "def" in the
    // data.
    for (const std::string& secret : secrets) {
        // An identifier that is not set is empty and has nothing to replace.
        if (!secret.empty()) data = Strings::ReplaceAll(data, secret, Zorv::FoundationLogger::kWithheld);
    }
    return data;
}

Status AppendLine(const std::filesystem::path& file, const std::string& line) {
    std::error_code missing;
    const uintmax_t size = std::filesystem::file_size(file, missing);
    // The size is checked before the append, so the last line may take the file past the 4194304
    // bytes of `kMaxFileSize`.
    if (!missing && size < EventStreamService::kMaxFileSize) return Files::Append(file, AsBytes(line));
    if (!missing) {
        // Stops if the rename fails, so that the write below does not touch a file that is still
        // full.
        if (Status moved = Files::Rename(file, file.string() + ".old"); !moved) return moved;
    }
    return Files::Write(file, AsBytes(line), Files::Readers::OwnerOnly);
}

}  // namespace

std::filesystem::path EventStreamService::RecordFile() { return Folders::Persistent() / "analytics-events.jsonl"; }

bool EventStreamService::Open(const IdentityPool&, bool) {
    D::Log("Analytics events are not sent: they are appended to {0}", RecordFile().string());
    return true;
}

void EventStreamService::Put(const Record& record, Callback<const Result<Receipt>&> done) {
    const Json line = Json::Members{
        {"stream", record.streamName}, {"partitionKey", record.partitionKey}, {"data", WithoutSecrets(record.data)}};
    const Status appended = AppendLine(RecordFile(), line.ToString() + '\n');
    done(Failure{appended ? "not sent, only appended to " + RecordFile().string() : appended.Error()});
}

}  // namespace Qelt
