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

/// What an empty answer once took away, unless the player has come further than that since.
std::optional<cspb::SyncData> ReadEmptiedCopy(const std::optional<cspb::SyncData>& present) {
    auto emptied = TakeIn(LocalCopy::Emptied(), "emptied");
    if (!emptied || !*emptied) return std::nullopt;
    return present && present->CurrentLevel > (*emptied)->CurrentLevel ? std::nullopt : std::move(*emptied);
}

cspb::SyncData NewPlayersRecord() {
    return {.GoldResCount = Cfg::C::CConfigCfg::I(Cfg::G::CConfigCfg::kStartGoldRow)->K1()};
}

}  // namespace

void ServerGameData::Init() {
    MessageMgr::RegisterMsg<cspb::SyncDataAck>(kListener, Bind(this, &ServerGameData::OnSyncDataAck));
    syncData_.reset();
    phase_ = Phase::Resting;
    if (!CanJudgeRecords()) return D::Error("The save record rests until the tables of the armies can be read");
    if (MainConfig::I->isNoNet) return InitWithoutNetwork();

    owner_ = Logic::LPlayer::I().PlayerID;
    LocalCopy::BringBack(*owner_);
    syncData_ = LocalCopyIsOwn() ? ReadLocalCopy() : std::nullopt;
    // The server may hold something better than either.
    if (syncData_ && ReadEmptiedCopy(syncData_)) syncData_.reset();
    phase_ = syncData_ ? Phase::Playing : Phase::AwaitingServerCopy;
    FollowLink();
    SyncToServer();

    if (pushTimer_) return;
    pushTimer_ = Qelt::NTimer::New();
    pushTimer_->StartTick(Qelt::NTimer::INF, kPushIntervalSeconds, Bind(this, &ServerGameData::SyncToServer));
}

bool ServerGameData::LocalCopyIsOwn() const { return LocalCopy::Owner().value_or(*owner_) == owner_; }

void ServerGameData::InitWithoutNetwork() {
    syncData_ = ReadLocalCopy();
    if (auto better = ReadEmptiedCopy(syncData_)) {
        LocalCopy::Write(LocalCopy::Owner(), SaveText::Write(*better));
        LocalCopy::ForgetEmptied();
        syncData_ = std::move(better);
    }
    owner_ = syncData_ ? LocalCopy::Owner() : LocalCopy::kNoOwner;
    if (!syncData_) syncData_ = NewPlayersRecord();
    phase_ = Phase::Playing;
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
    } else if (phase_ == Phase::AwaitingServerCopy) {
        Send({.isRead = true, .data = SaveText::kNoRecord});
    } else if (phase_ == Phase::Playing) {
        Send({.isRead = false, .data = SaveText::Write(*syncData_)});
    }
}

void ServerGameData::PushIfLinked() {
    if (phase_ == Phase::Playing && ownerIsOnLink_ && GameServer::IsConnected()) SyncToServer();
}

void ServerGameData::ReadFormServer() { Send({.isRead = true}); }

void ServerGameData::Send(const cspb::SyncDataReq& request) {
    if (unansweredRequests_++ == 0) changedSinceRequest_ = false;
    MessageMgr::Send(request);
}

void ServerGameData::OnSyncDataAck(const cspb::SyncDataAck& ack) {
    if (unansweredRequests_ > 0) --unansweredRequests_;
    if (phase_ == Phase::Resting) return;
    auto serverCopy = TakeIn(ack.data, "server's");
    // Waiting on for a readable copy would lock the player out for good.
    if (phase_ == Phase::AwaitingServerCopy) return TakeFirstAnswer(serverCopy ? std::move(*serverCopy) : std::nullopt);
    // A server without a record has nothing to give, and takes nothing away: the next push brings it this one again.
    if (!serverCopy || !*serverCopy || changedSinceRequest_) return;
    const bool lacksArmies = (*serverCopy)->Formation.empty() && !syncData_->Formation.empty();
    if (lacksArmies) return D::Warning("The server's save record has no armies and is not used");
    syncData_ = std::move(*serverCopy);
    SetLocalData();
}

void ServerGameData::TakeFirstAnswer(std::optional<cspb::SyncData> serverCopy) {
    std::optional<cspb::SyncData> better = LocalCopyIsOwn() ? ReadEmptiedCopy(serverCopy) : std::nullopt;
    if (!better && !serverCopy && LocalCopy::Owner() == LocalCopy::kNoOwner) better = ReadLocalCopy();
    const bool serverLacksIt = better.has_value();

    syncData_ = better ? std::move(better) : serverCopy ? std::move(serverCopy) : NewPlayersRecord();
    SetLocalData();
    LocalCopy::ForgetEmptied();
    phase_ = Phase::Playing;
    if (serverLacksIt) SyncToServer();
    // A read that was asked or answered twice must not take back what the first answer began.
    changedSinceRequest_ = true;
}

void ServerGameData::CleanServerData() {
    syncData_.reset();
    phase_ = Phase::Resting;
    Send({.isRead = false, .data = SaveText::kNoRecord});
    LocalCopy::Write(owner_, SaveText::kNoRecord);
    LocalCopy::ForgetEmptied();
}

bool ServerGameData::IsNewMachine() { return !PeekAtLocalCopy(); }

cspb::SyncData ServerGameData::GetLocalData() { return PeekAtLocalCopy().value_or(cspb::SyncData()); }

void ServerGameData::SetLocalData() {
    if (!syncData_) return;
    beforeStore();
    LocalCopy::Write(owner_, SaveText::Write(*syncData_));
}

}  // namespace Game::Data
