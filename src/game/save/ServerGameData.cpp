#include "game/save/ServerGameData.h"

#include "app/login/LPlayer.h"
#include "base/Strings.h"
#include "core/MainConfig.h"
#include "core/log/D.h"
#include "core/tasks/ThreadMgr.h"
#include "foundation/config/rows/CConfigCfg.h"
#include "foundation/storage/GamePlayerPrefs.h"
#include "game/save/SaveText.h"
#include "net/events/EventMgr.h"
#include "net/link/GameServer.h"
#include "net/link/MessageMgr.h"

using Qelt::D;

namespace Game::Data {
namespace {

constexpr const char* kListener = "SyncData";
constexpr int kStartGoldRow = 5;

/// Beside the local copy: the id of the player whose record it is, or `kNoOwner`.
constexpr std::string_view kOwnerKey = "Game_Server_Data_Owner";
constexpr int64_t kNoOwner = 0;

/// Nothing if the copy does not say.
std::optional<int64_t> StoredOwner() { return Strings::ParseNumber<int64_t>(GamePlayerPrefs::GetString(kOwnerKey)); }

std::optional<cspb::SyncData> ReadLocalCopy() {
    auto copy = SaveText::Read(GamePlayerPrefs::GetString(GamePlayerPrefs::Game_Server_Data));
    if (copy) return std::move(*copy);
    D::Error("The stored save record is unreadable: {0}", copy.Error());
    return std::nullopt;
}

/// Where a character's copy waits while the local copy is another's.
std::string AsideKey(int64_t owner) { return Format("{0}_{1}", GamePlayerPrefs::Game_Server_Data, owner); }

/// Another character's copy is set aside first: it may hold what was never pushed.
void WriteLocalCopy(std::optional<int64_t> owner, std::string_view record) {
    const std::optional<int64_t> before = StoredOwner();
    if (owner && owner != before) {
        const std::string replaced = GamePlayerPrefs::GetString(GamePlayerPrefs::Game_Server_Data);
        if (before.value_or(kNoOwner) != kNoOwner) GamePlayerPrefs::SetString(AsideKey(*before), replaced);
        // The settings may be flushed between two writes: no record must ever stand beside another's owner.
        GamePlayerPrefs::SetString(GamePlayerPrefs::Game_Server_Data, SaveText::kNoRecord);
        GamePlayerPrefs::SetString(kOwnerKey, std::to_string(*owner));
    }
    GamePlayerPrefs::SetString(GamePlayerPrefs::Game_Server_Data, record);
}

void BringBackCopyOf(int64_t owner) {
    const std::string key = AsideKey(owner);
    if (!GamePlayerPrefs::HasKey(key)) return;
    WriteLocalCopy(owner, GamePlayerPrefs::GetString(key));
    GamePlayerPrefs::RemoveData(key);
}

cspb::SyncData NewPlayersRecord() { return {.GoldResCount = Cfg::C::CConfigCfg::I(kStartGoldRow)->K1()}; }

}  // namespace

void ServerGameData::Init() {
    MessageMgr::RegisterMsg<cspb::SyncDataAck>(kListener, Bind(this, &ServerGameData::OnSyncDataAck));
    if (MainConfig::I->isNoNet) return InitWithoutNetwork();

    owner_ = Logic::LPlayer::I().PlayerID;
    BringBackCopyOf(*owner_);
    syncData_ = StoredOwner().value_or(*owner_) == owner_ ? ReadLocalCopy() : std::nullopt;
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
    owner_ = isNewMachine_ ? kNoOwner : StoredOwner();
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

void ServerGameData::ReadFormServer() { Send({.isRead = true}); }

void ServerGameData::Send(const cspb::SyncDataReq& request) {
    if (unansweredRequests_++ == 0) changedSinceRequest_ = false;
    MessageMgr::Send(request);
}

void ServerGameData::OnSyncDataAck(const cspb::SyncDataAck& ack) {
    if (unansweredRequests_ > 0) --unansweredRequests_;
    auto serverCopy = SaveText::Read(ack.data);
    if (!serverCopy) return D::Error("The server's save record is unreadable: {0}", serverCopy.Error());
    if (awaitsServerCopy_) return TakeFirstAnswer(std::move(*serverCopy));
    if (!syncData_ || changedSinceRequest_) return;
    TakeServerCopy(std::move(*serverCopy));
}

void ServerGameData::TakeFirstAnswer(std::optional<cspb::SyncData> serverCopy) {
    const auto madeWithoutNetwork = !serverCopy && StoredOwner() == kNoOwner ? ReadLocalCopy() : std::nullopt;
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
    WriteLocalCopy(owner_, SaveText::kNoRecord);
}

bool ServerGameData::IsNewMachine() { return !ReadLocalCopy(); }

cspb::SyncData ServerGameData::GetLocalData() { return ReadLocalCopy().value_or(cspb::SyncData()); }

void ServerGameData::SetLocalData() {
    if (!syncData_) return;
    beforeStore();
    WriteLocalCopy(owner_, SaveText::Write(*syncData_));
}

}  // namespace Game::Data
