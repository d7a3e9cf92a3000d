#include <mutex>

#include "base/Guard.h"
#include "base/Immortal.h"
#include "base/Strings.h"
#include "base/Utf.h"
#include "engine/device/SharedLibrary.h"
#include "sdk/device/Foundation.h"
#include "sdk/device/ZorvOpenUDID.h"

namespace Zorv {

namespace {

/// The one caller who waits for an answer that may come on any thread.
template <class Response>
class PendingResponse {
public:
    /// False for an empty response, and until the previous one has returned.
    bool Hold(Response response) {
        const std::lock_guard lock(mutex_);
        if (!response || taken_) return false;
        response_ = std::move(response);
        taken_ = true;
        return true;
    }

    /// An answer that nobody waits for is dropped. What the response throws is logged.
    void Deliver(const auto& answer) {
        std::unique_lock lock(mutex_);
        const Response response = std::exchange(response_, nullptr);
        if (!response) return;
        lock.unlock();
        Guard([&] { response(answer); });
        lock.lock();
        taken_ = false;
    }

private:
    std::mutex mutex_;
    Response response_;
    bool taken_ = false;
};

struct IdentifierState {
    SharedLibrary library{Foundation::DllName};
    PendingResponse<GoogleAdvertisingIDResponse> advertisingId;
    PendingResponse<OpenUUIDsResponse> openUUIDs;
};

using OpenUUIDsIntPtrResponse = void (*)(const char* text);

Immortal<IdentifierState> gIdentifiers;

const char* AskLibrary(const char* entry) { return gIdentifiers->library.Entry<const char*()>(entry)(); }

std::vector<std::string> SplitUUIDs(const char* text) {
    const std::string decoded = Foundation::StringFromCString(text);
    const std::vector<std::string_view> pieces = Strings::Split(decoded, ',');
    return {pieces.begin(), pieces.end()};
}

void OnOpenUUIDsResponse(const char* text) { gIdentifiers->openUUIDs.Deliver(SplitUUIDs(text)); }

}  // namespace

void Foundation::Init(GetADIDCallback cb, bool judgetADID) { ZorvOpenUDID::Init(judgetADID, std::move(cb)); }

std::string Foundation::GetUDID() { return ZorvOpenUDID::GetUDID(); }

bool Foundation::RequestGoogleAdvertisingID(GoogleAdvertisingIDResponse response) {
    if (!gIdentifiers->advertisingId.Hold(std::move(response))) return false;
    const auto deliver = [](const AdvertisingId& answer) { gIdentifiers->advertisingId.Deliver(answer.id); };
    if (!Device::RequestAdvertisingId(deliver)) deliver({});
    return true;
}

std::vector<std::string> Foundation::OpenUUIDs() { return SplitUUIDs(AskLibrary("CS_ZORV_Foundation_OpenUUIDs")); }

bool Foundation::RequestOpenUUIDs(OpenUUIDsResponse response) {
    // Looked up first: a missing entry must not leave a response waiting for ever.
    const auto request =
        gIdentifiers->library.Entry<int32_t(OpenUUIDsIntPtrResponse)>("CS_ZORV_Foundation_RequestOpenUUIDs");
    if (!gIdentifiers->openUUIDs.Hold(std::move(response))) return false;
    request(OnOpenUUIDsResponse);
    return true;
}

std::string Foundation::LocaleCountryCode() {
    return StringFromCString(AskLibrary("CS_ZORV_Foundation_LocaleCountryCode"));
}

const void* Foundation::IOSGetNetWorkStates() { return AskLibrary("CS_ZORV_Foundation_GetNetWorkStates"); }

std::string Foundation::StringFromCString(const char* text) {
    std::string decoded;
    for (const uint8_t byte : AsBytes(text ? text : "")) Utf::Append(decoded, byte);
    return decoded;
}

}  // namespace Zorv
