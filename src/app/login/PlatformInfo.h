#pragma once

#include <cstdint>
#include <string>

#include "foundation/singletons/Ins.h"

namespace cspb {
struct AuthAck;
struct PlatformNtf;
struct UpdateTokenAck;
}  // namespace cspb

/// The device identifier for the login, the addresses of platform services, and the access token, which is refreshed
/// when it expires. The identifier, the tokens and the chat password are credentials and must not be logged.
class PlatformInfo : public THelper::Ins<PlatformInfo> {
public:
    static constexpr const char* PPF_UDIDSuffix = "udid_suffix_key";

    std::string accessToken;
    std::string chatAccount;
    std::string chatPassword;
    std::string chatURL;
    std::string clientID;
    std::string gameID;
    std::string payToken;
    std::string payURL;
    std::string transURL;
    std::string fileURL;
    int64_t accountID = 0;
    float updateTokenInterval = kUsualTokenInterval;

    /// Call this after `MessageMgr::Init`, which removes all handlers.
    void Init();

    /// Returns the device identifier. While the program runs, only `CreatNewUDID` changes the identifier.
    const std::string& GetUDID();
    std::string GetUdidMd5();
    std::string GetAndroidID() const;
    std::string GetADID() const;
    std::string GetGUID() const;
    std::string GetGAID() const;
    static std::string GetUdidSuffix();
    /// Replaces the suffix of the device identifier. The server treats a changed identifier as a new device.
    void CreatNewUDID(const std::string& suffix);

    /// Requests a new token after `seconds` of game time. Cancels the timer of an earlier call.
    void StartUpdateACToken(float seconds);
    void OnUpdateTokenTimerTick();

private:
    static constexpr float kUsualTokenInterval = 60;

    void OnPlatformNtf(const cspb::PlatformNtf& ntf);
    void OnAuthAck(const cspb::AuthAck& ack);
    void OnUpdateTokenAck(const cspb::UpdateTokenAck& ack);
    void SetToken(const std::string& token);

    std::string udid_;
};
