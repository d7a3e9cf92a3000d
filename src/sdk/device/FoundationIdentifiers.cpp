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

/// Holds the callback of a request whose answer may arrive on any thread. Only one request is pending at a time.
template <class Response>
class PendingResponse {
public:
    /// Returns false if `response` is empty, or if the previous callback is still pending or running.
    bool Set(Response response) {
        const std::lock_guard lock(mutex_);
        if (!response || isPending_) return false;
        response_ = std::move(response);
        isPending_ = true;
        return true;
    }

    /// Passes the answer to the pending callback, if any. Logs its exceptions.
    void Deliver(const auto& answer) {
        std::unique_lock lock(mutex_);
        const Response response = std::exchange(response_, nullptr);
        if (!response) return;
        lock.unlock();
        Guard([&] { response(answer); });
        lock.lock();
        isPending_ = false;
    }

private:
    std::mutex mutex_;
    Response response_;
    bool isPending_ = false;
};

struct IdentifierState {
    SharedLibrary library{Foundation::DllName};
    PendingResponse<GoogleAdvertisingIDResponse> advertisingId;
    PendingResponse<OpenUUIDsResponse> openUUIDs;
};

using OpenUUIDsIntPtrResponse = void (*)(const char* text);

Immortal<IdentifierState> gIdentifiers;

const char* CallLibrary(const char* entry) { return gIdentifiers->library.Entry<const char*()>(entry)(); }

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
    if (!gIdentifiers->advertisingId.Set(std::move(response))) return false;
    const auto deliver = [](const AdvertisingId& answer) { gIdentifiers->advertisingId.Deliver(answer.id); };
    if (!Device::RequestAdvertisingId(deliver)) deliver({});
    return true;
}

std::vector<std::string> Foundation::OpenUUIDs() { return SplitUUIDs(CallLibrary("CS_ZORV_Foundation_OpenUUIDs")); }

bool Foundation::RequestOpenUUIDs(OpenUUIDsResponse response) {
    // Look up the function first. If `Entry` threw after `Set`, the response would stay pending.
    const auto request =
        gIdentifiers->library.Entry<int32_t(OpenUUIDsIntPtrResponse)>("CS_ZORV_Foundation_RequestOpenUUIDs");
    if (!gIdentifiers->openUUIDs.Set(std::move(response))) return false;
    request(OnOpenUUIDsResponse);
    return true;
}

std::string Foundation::LocaleCountryCode() {
    return StringFromCString(CallLibrary("CS_ZORV_Foundation_LocaleCountryCode"));
}

const void* Foundation::IOSGetNetWorkStates() { return CallLibrary("CS_ZORV_Foundation_GetNetWorkStates"); }

std::string Foundation::StringFromCString(const char* text) {
    std::string decoded;
    for (const uint8_t byte : AsBytes(text ? text : "")) Utf::Append(decoded, byte);
    return decoded;
}

}  // namespace Zorv
