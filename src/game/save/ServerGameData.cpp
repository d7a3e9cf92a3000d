#include "game/save/ServerGameData.h"

#include "app/login/LPlayer.h"
#include "base/Strings.h"
#include "core/MainConfig.h"
#include "core/log/D.h"
#include "core/tasks/ThreadMgr.h"
#include "foundation/config/rows/CConfigCfg.h"
#include "game/save/LocalCopy.h"
#include "game/save/SaveRepair.h"
#include "game/save/SaveText.h"
#include "net/events/EventMgr.h"
#include "net/link/GameServer.h"
#include "net/link/MessageMgr.h"

using Qelt::D;

namespace Game::Data {
namespace {

constexpr const char* kListener = "SyncData";
constexpr int kStartGoldRow = 5;

std::optional<cspb::SyncData> PeekAtLocalCopy() {
    auto copy = SaveText::Read(LocalCopy::Text());
    return copy ? std::move(*copy) : std::nullopt;
}

/// The record that a text from the device or the server holds, made playable. What is damaged is logged and set aside.
Result<std::optional<cspb::SyncData>> TakeIn(const std::string& text, std::string_view source) {
    auto record = SaveText::Read(text);
    if (!record) {
        D::Error("The {0} save record is unreadable: {1}", source, record.Error());
        LocalCopy::SetAside(LocalCopy::Damage::Unreadable, text);
    } else if (*record) {
        const std::vector<std::string> repaired = RepairRecord(**record);
        if (repaired.empty()) return record;
        D::Warning("The {0} save record was repaired: {1}", source, Strings::Join(repaired, ", "));
        LocalCopy::SetAside(LocalCopy::Damage::Repaired, text);
    }
    return record;
}

std::optional<cspb::SyncData> ReadLocalCopy() {
    auto copy = TakeIn(LocalCopy::Text(), "stored");
    return copy ? std::move(*copy) : std::nullopt;
}

cspb::SyncData NewPlayersRecord() { return {.GoldResCount = Cfg::C::CConfigCfg::I(kStartGoldRow)->K1()}; }

}  // namespace

void ServerGameData::Init() {
    MessageMgr::RegisterMsg<cspb::SyncDataAck>(kListener, Bind(this, &ServerGameData::OnSyncDataAck));
    if (MainConfig::I->isNoNet) return InitWithoutNetwork();

    owner_ = Logic::LPlayer::I().PlayerID;
    LocalCopy::BringBack(*owner_);
    syncData_ = LocalCopy::Owner().value_or(*owner_) == owner_ ? ReadLocalCopy() : std::nullopt;
    isNewMachine_ = awaitsServerCopy_ = !syncData_;
    FollowLink();
    SyncToServer();

    if (pushTimer_) return;
    pushTimer_ = Qelt::NTimer::New();
    pushTimer_->StartTick(Qelt::NTimer::INF, kPushIntervalSeconds, Bind(this, &ServerGameData::SyncToServer));
}

void ServerGameData::InitWithoutNetwork() {
    syncData_ = ReadLocalCopy();
    isNewMachine_ = !syncData_;
    owner_ = isNewMachine_ ? LocalCopy::kNoOwner : LocalCopy::Owner();
    if (isNewMachine_) syncData_ = NewPlayersRecord();
}

// On a new link the server does not know whose record it gets, or takes it for that of whoever logs in there.
void ServerGameData::FollowLink() {
    OnOwnerLoggedIn();
    GameServer::LinkOpened().Remove(Bind(this, &ServerGameData::OnLinkOpened));
    GameServer::LinkOpened().Add(Bind(this, &ServerGameData::OnLinkOpened));
    EventMgr::RegisterEvent(TEventType::ReconnectSuccess, Bind(this, &ServerGameData::OnOwnerLoggedIn), kListener);
}

void ServerGameData::OnOwnerLoggedIn() {
    ownerIsOnLink_ = true;
    unansweredRequests_ = 0;
}

void ServerGameData::SyncToServer() {
    if (!ownerIsOnLink_ || !GameServer::IsConnected()) {
        Qelt::ThreadMgr::RunInMainThread([] { EventMgr::FireEvent(TEventType::TryReconnect); });
    } else if (awaitsServerCopy_) {
        Send({.isRead = true, .data = SaveText::kNoRecord});
    } else {
        Send({.isRead = false, .data = SaveText::Write(Record())});
    }
}

void ServerGameData::PushIfLinked() {
    if (syncData_ && ownerIsOnLink_ && GameServer::IsConnected()) SyncToServer();
}

void ServerGameData::ReadFormServer() { Send({.isRead = true}); }

void ServerGameData::Send(const cspb::SyncDataReq& request) {
    if (unansweredRequests_++ == 0) changedSinceRequest_ = false;
    MessageMgr::Send(request);
}

void ServerGameData::OnSyncDataAck(const cspb::SyncDataAck& ack) {
    if (unansweredRequests_ > 0) --unansweredRequests_;
    auto serverCopy = TakeIn(ack.data, "server's");
    // Waiting on for a readable copy would lock the player out for good.
    if (awaitsServerCopy_) return TakeFirstAnswer(serverCopy ? std::move(*serverCopy) : std::nullopt);
    if (!serverCopy || !syncData_ || changedSinceRequest_) return;
    if (!*serverCopy) LocalCopy::SetAside(LocalCopy::Damage::Emptied, LocalCopy::Text());
    TakeServerCopy(std::move(*serverCopy));
}

void ServerGameData::TakeFirstAnswer(std::optional<cspb::SyncData> serverCopy) {
    const auto madeWithoutNetwork =
        !serverCopy && LocalCopy::Owner() == LocalCopy::kNoOwner ? ReadLocalCopy() : std::nullopt;
    TakeServerCopy(madeWithoutNetwork ? madeWithoutNetwork : std::move(serverCopy));
    awaitsServerCopy_ = false;
    if (madeWithoutNetwork) {
        isNewMachine_ = false;
        SyncToServer();
    }
    // A read that was asked or answered twice must not take back what the first answer began.
    changedSinceRequest_ = true;
}

void ServerGameData::TakeServerCopy(std::optional<cspb::SyncData> serverCopy) {
    if (!serverCopy && isNewMachine_) {
        serverCopy = NewPlayersRecord();
        isNewMachine_ = false;
    }
    syncData_ = std::move(serverCopy).value_or(cspb::SyncData());
    SetLocalData();
}

void ServerGameData::CleanServerData() {
    syncData_.reset();
    awaitsServerCopy_ = false;
    Send({.isRead = false, .data = SaveText::kNoRecord});
    LocalCopy::Write(owner_, SaveText::kNoRecord);
}

bool ServerGameData::IsNewMachine() { return !PeekAtLocalCopy(); }

cspb::SyncData ServerGameData::GetLocalData() { return PeekAtLocalCopy().value_or(cspb::SyncData()); }

void ServerGameData::SetLocalData() {
    if (!syncData_) return;
    beforeStore();
    LocalCopy::Write(owner_, SaveText::Write(*syncData_));
}

}  // namespace Game::Data
