#pragma once

#include <cstdint>
#include <string>

#include "foundation/singletons/Ins.h"

namespace cspb {
struct AuthAck;
struct PlatformNtf;
struct UpdateTokenAck;
}  // namespace cspb

/// The identifier that the device logs in with, the platform's services, and the access token, which it refreshes at
/// its expiry. The identifier, the tokens and the chat password are credentials and must reach no log.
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

    /// To be called after `MessageMgr::Init`.
    void Init();

    /// Made once for the process, of the device's stored identifiers.
    const std::string& GetUDID();
    std::string GetUdidMd5();
    std::string GetAndroidID() const;
    std::string GetADID() const;
    std::string GetGUID() const;
    std::string GetGAID() const;
    static std::string GetUdidSuffix();
    /// From now on the device is another one to the server.
    void CreatNewUDID(const std::string& suffix);

    /// Asks for a new token after seconds of game time, in place of the refresh that was due.
    void StartUpdateACToken(float seconds);
    void OnUpdateTokenTimerTick();

private:
    static constexpr float kUsualTokenInterval = 60;

    void OnPlatformNtf(const cspb::PlatformNtf& ntf);
    void OnAuthAck(const cspb::AuthAck& ack);
    void OnUpdateTokenAck(const cspb::UpdateTokenAck& ack);
    void TakeToken(const std::string& token);

    std::string udid_;
};
