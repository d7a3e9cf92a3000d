#include "app/login/PlatformInfo.h"

#include <algorithm>

#include "app/login/LoginMgr.h"
#include "core/log/D.h"
#include "core/tasks/CoroutineMgr.h"
#include "engine/storage/Settings.h"
#include "net/events/EventMgr.h"
#include "net/link/MessageMgr.h"
#include "net/utilities/NetUtils.h"
#include "sdk/device/ZorvOpenUDID.h"

using Qelt::CoroutineMgr;
using Qelt::D;
using Zorv::ZorvOpenUDID;

namespace {

constexpr const char* kRefreshTask = "StartTickUpdateToken";

float SecondsUntil(int64_t expireTs) {
    return std::clamp(static_cast<float>(LoginMgr::MillisecondsUntil(expireTs)) / 1000, 0.0f, 0x1p63f);
}

Task StartTickUpdateToken(float seconds) {
    co_await Wait::Seconds(seconds);
    PlatformInfo::I().OnUpdateTokenTimerTick();
}

}  // namespace

void PlatformInfo::Init() {
    MessageMgr::RegisterMsg<cspb::PlatformNtf>(this, Bind(this, &PlatformInfo::OnPlatformNtf));
    MessageMgr::RegisterMsg<cspb::AuthAck>(this, Bind(this, &PlatformInfo::OnAuthAck));
    MessageMgr::RegisterMsg<cspb::UpdateTokenAck>(this, Bind(this, &PlatformInfo::OnUpdateTokenAck));
}

const std::string& PlatformInfo::GetUDID() {
    if (udid_.empty()) udid_ = ZorvOpenUDID::Compose() + GetUdidSuffix() + "@0077";
    return udid_;
}

std::string PlatformInfo::GetUdidMd5() { return Qelt::NetUtils::GetMd5(GetUDID()); }

std::string PlatformInfo::GetAndroidID() const { return ZorvOpenUDID::VarifyAndroidID(); }

std::string PlatformInfo::GetADID() const { return Settings::GetString(ZorvOpenUDID::KEY_ADID); }

std::string PlatformInfo::GetGUID() const { return ZorvOpenUDID::VarifyGUID(); }

std::string PlatformInfo::GetGAID() const { return Settings::GetString(ZorvOpenUDID::KEY_GAID); }

std::string PlatformInfo::GetUdidSuffix() { return Settings::GetString(PPF_UDIDSuffix); }

void PlatformInfo::CreatNewUDID(const std::string& suffix) {
    Settings::SetString(PPF_UDIDSuffix, suffix);
    Settings::Flush();
    udid_.clear();
}

void PlatformInfo::StartUpdateACToken(float seconds) {
    updateTokenInterval = seconds;
    if (CoroutineMgr::HasCoroutine(kRefreshTask)) CoroutineMgr::StopCoroutine(kRefreshTask);
    CoroutineMgr::StartCoroutine(StartTickUpdateToken(seconds), kRefreshTask);
}

void PlatformInfo::OnUpdateTokenTimerTick() {
    const CurrentLoginData& login = LoginMgr::I().loginData;
    MessageMgr::Send(
        cspb::UpdateTokenReq{.userType = login.logintype, .userName = login.passport, .password = login.password});
}

void PlatformInfo::OnPlatformNtf(const cspb::PlatformNtf& ntf) {
    chatAccount = ntf.chatAccount;
    chatPassword = ntf.chatPassword;
    chatURL = ntf.chatURL;
    clientID = ntf.clientID;
    gameID = ntf.gameID;
    payToken = ntf.payToken;
    payURL = ntf.payURL;
    transURL = ntf.transURL;
    fileURL = ntf.FileURL;
    EventMgr::FireEvent(TEventType::PlatformNtf, {ntf});
}

void PlatformInfo::OnAuthAck(const cspb::AuthAck& ack) {
    if (ack.errCode != cspb::ErrCodeSuccess) return;
    accountID = ack.accountID;
    SetToken(ack.accessToken);
    D::Log("PlatformInfo : expireTs : {0:F0}", static_cast<double>(ack.expireTs) * 1000);
    D::Log("PlatformInfo : Time : {0}", LoginMgr::ServerNow());
    StartUpdateACToken(SecondsUntil(ack.expireTs));
}

void PlatformInfo::OnUpdateTokenAck(const cspb::UpdateTokenAck& ack) {
    if (ack.errCode != cspb::ErrCodeSuccess) {
        return D::Error("PlatformInfo : Update accessToken fail!!!errorCode is : {0}", ack.errCode);
    }
    if (ack.accessToken.empty()) return;
    // If the new token has already expired, wait the usual interval instead of sending requests without a pause.
    const float lifetime = SecondsUntil(ack.expireTs);
    StartUpdateACToken(lifetime > 0 ? lifetime : kUsualTokenInterval);
    SetToken(ack.accessToken);
}

void PlatformInfo::SetToken(const std::string& token) {
    accessToken = token;
    EventMgr::FireEvent(TEventType::UpdateAccessToken, {token});
}
