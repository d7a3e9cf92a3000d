#include "game/save/ServerGameData.h"

#include "app/login/LPlayer.h"
#include "base/Strings.h"
#include "core/MainConfig.h"
#include "core/log/D.h"
#include "core/tasks/ThreadMgr.h"
#include "engine/loop/Time.h"
#include "foundation/config/rows/CConfigCfg.h"
#include "game/save/LocalCopy.h"
#include "game/save/SaveRepair.h"
#include "game/save/SaveText.h"
#include "net/events/EventMgr.h"
#include "net/link/GameServer.h"
#include "net/link/MessageMgr.h"
#include "net/link/NetMgr.h"

using Qelt::D;

namespace Game::Data {
namespace {

constexpr const char* kListener = "SyncData";
constexpr double kLongestFarewellSeconds = 2;

/// A device without a copy believes no garbled answer before this one, since whoever begins anew soon replaces what the
/// server has. To wait on for a readable one would lock the player out for good.
constexpr int kBelievedGarbledAnswer = 3;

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
    exchange_.Begin(*owner_);
    LocalCopy::BringBack(*owner_);
    syncData_ = LocalCopyIsOwn() ? ReadOwnCopy() : std::nullopt;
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

std::optional<cspb::SyncData> ServerGameData::ReadOwnCopy() {
    const std::optional<cspb::SyncData> stored = PeekAtLocalCopy();
    std::optional<cspb::SyncData> copy = ReadLocalCopy();
    // A repair, which an update of the tables can cause, is nothing new that the player has done.
    if (copy != stored && exchange_.IsOnServer(*stored)) {
        exchange_.NoteOnServer(*copy);
        LocalCopy::Write(owner_, SaveText::Write(*copy));
    }
    return copy;
}

void ServerGameData::InitWithoutNetwork() {
    LocalCopy::BringBack(LocalCopy::kNoOwner);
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
    exchange_.OnNewLink();
}

bool ServerGameData::IsLinked() const { return ownerIsOnLink_ && GameServer::IsConnected(); }

bool ServerGameData::HasNewsForServer() const { return phase_ == Phase::Playing && !exchange_.IsOnServer(*syncData_); }

void ServerGameData::SyncToServer() {
    if (!IsLinked()) {
        Qelt::ThreadMgr::RunInMainThread([] { EventMgr::FireEvent(TEventType::TryReconnect); });
    } else if (HasNewsForServer()) {
        exchange_.NotePush(*syncData_);
        MessageMgr::Send(cspb::SyncDataReq{.isRead = false, .data = SaveText::Write(*syncData_)});
    } else if (phase_ != Phase::Resting) {
        exchange_.NoteRead();
        MessageMgr::Send(cspb::SyncDataReq{.isRead = true, .data = SaveText::kNoRecord});
    }
}

void ServerGameData::PushBeforeLeaving() {
    if (!IsLinked() || !HasNewsForServer()) return;
    SyncToServer();
    const auto isAnswerDue = [&] { return IsLinked() && HasNewsForServer() && exchange_.AwaitsAnswer(); };
    for (const Stopwatch waited; isAnswerDue() && waited.Seconds() < kLongestFarewellSeconds;) {
        Time::CurrentClock().Sleep(std::chrono::milliseconds(2));
        Qelt::NetMgr::FixedUpdate();
    }
}

void ServerGameData::SyncAfterReturn() {
    if (IsLinked()) SyncToServer();
}

void ServerGameData::ReadFormServer() {
    exchange_.NoteRead();
    MessageMgr::Send(cspb::SyncDataReq{.isRead = true});
}

void ServerGameData::OnSyncDataAck(const cspb::SyncDataAck& ack) {
    if (phase_ == Phase::Resting) return;
    auto taken = TakeIn(ack.data, "server's");
    if (!taken && (phase_ == Phase::Playing || ++garbledAnswers_ < kBelievedGarbledAnswer)) {
        return exchange_.NoteUnreadableAnswer();
    }
    std::optional<cspb::SyncData> serverCopy = taken ? std::move(*taken) : std::nullopt;
    if (serverCopy && syncData_ && serverCopy->Formation.empty() && !syncData_->Formation.empty()) {
        D::Warning("The server's save record has no armies and is not used");
        serverCopy.reset();
    }
    const bool shouldBeOnServer = !HasNewsForServer();
    const RecordExchange::Answer answer = exchange_.Hear(serverCopy, syncData_);
    if (phase_ == Phase::AwaitingServerCopy) return TakeFirstAnswer(std::move(serverCopy));

    // A server without a record has nothing to give, and takes nothing away: it gets this one again.
    if (!serverCopy && shouldBeOnServer) return SyncToServer();
    if (answer == RecordExchange::Answer::Late) return SetAsideLoser(*serverCopy);
    if (answer != RecordExchange::Answer::News) return;
    SetAsideLoser(*syncData_);
    syncData_ = std::move(*serverCopy);
    SetLocalData();
    afterReplacement();
}

// Of several, the one that had come furthest stays.
void ServerGameData::SetAsideLoser(const cspb::SyncData& loser) const {
    const auto kept = SaveText::Read(LocalCopy::Replaced(*owner_));
    if (kept && *kept && (*kept)->CurrentLevel > loser.CurrentLevel) return;
    LocalCopy::SetReplaced(*owner_, SaveText::Write(loser));
}

void ServerGameData::TakeFirstAnswer(std::optional<cspb::SyncData> serverCopy) {
    std::optional<cspb::SyncData> better = LocalCopyIsOwn() ? ReadEmptiedCopy(serverCopy) : std::nullopt;
    if (!better && !serverCopy && LocalCopy::Owner() == LocalCopy::kNoOwner) {
        better = ReadLocalCopy();
        if (better) LocalCopy::HandOver(*owner_);
    }
    const bool serverLacksIt = better.has_value();

    syncData_ = better ? std::move(better) : serverCopy ? std::move(serverCopy) : NewPlayersRecord();
    SetLocalData();
    LocalCopy::ForgetEmptied();
    phase_ = Phase::Playing;
    garbledAnswers_ = 0;
    if (serverLacksIt) SyncToServer();
}

void ServerGameData::CleanServerData() {
    syncData_.reset();
    phase_ = Phase::Resting;
    MessageMgr::Send(cspb::SyncDataReq{.isRead = false, .data = SaveText::kNoRecord});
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
