/*
 * Decides which save record counts when the settings and the server hold different ones. `Init`
 * loads the local copy and sends a read; `OnSyncDataAck` takes the answer, creates a record if
 * there is none, and passes the server's copy to `Compare`, which adopts it, pushes the player's
 * record, or leaves both. Fingerprints stand in for whole records: the common one is the last
 * state that both sides are known to have shared, and a record that differs from it has unsent
 * changes. `Init` must run first, because it sets the owner under which these fingerprints and
 * backups are stored.
 */
#include "game/save/ServerGameData.h"

#include "app/login/LPlayer.h"
#include "base/Digest.h"
#include "base/Guard.h"
#include "base/Strings.h"
#include "core/MainConfig.h"
#include "core/log/D.h"
#include "core/tasks/ThreadMgr.h"
#include "engine/loop/Time.h"
#include "foundation/config/rows/CConfigCfg.h"
#include "game/GamePlay.h"
#include "game/save/LocalCopy.h"
#include "game/save/Progress.h"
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
constexpr double kLeavingTimeoutSeconds = 2;
/// After this many unreadable answers in a row, the game assumes that the server has no record. Otherwise, a player
/// without a local copy could never start if the server's record is damaged.
constexpr int kUnreadableAnswersForNoRecord = 3;

// Unlike `ReadLocalCopy`, this logs nothing and makes no backup, so the static queries can call it
// at any time.
std::optional<cspb::SyncData> ReadLocalCopyUnrepaired() {
    auto copy = SaveText::Read(LocalCopy::Text());
    return copy ? std::move(*copy) : std::nullopt;
}

/// Reads and repairs the record in a text from the settings or from the server. If the text is damaged, logs this and
/// backs up the text.
Result<std::optional<cspb::SyncData>> ReadAndRepair(const std::string& text, std::string_view source) {
    auto record = SaveText::Read(text);
    if (!record) {
        D::Error("The {0} save record is unreadable and is not used: {1}", source, record.Error());
        LocalCopy::SaveBackup(LocalCopy::Damage::Unreadable, text);
    } else if (*record) {
        const std::vector<std::string> repaired = RepairRecord(**record);
        if (repaired.empty()) return record;
        D::Warning("The {0} save record was repaired: {1}", source, Strings::Join(repaired, ", "));
        LocalCopy::SaveBackup(LocalCopy::Damage::Repaired, text);
    }
    return record;
}

std::optional<cspb::SyncData> ReadLocalCopy() {
    auto copy = ReadAndRepair(LocalCopy::Text(), "stored");
    return copy ? std::move(*copy) : std::nullopt;
}

cspb::SyncData NewPlayersRecord() {
    return {.GoldResCount = Cfg::C::CConfigCfg::I(Cfg::G::CConfigCfg::kStartGoldRow)->K1()};
}

/// Returns a fingerprint that tells whether two records are equal. Ignores the idle reward, which also grows while the
/// player does nothing.
std::string FingerprintOf(cspb::SyncData record) {
    // `beforeStore` updates these fields on each store. If they counted, a record would seem to
    // have unsent changes although the player did nothing.
    record.FakeWarResCount = record.FakeWarResEff = 0;
    record.FakeWarStartTimeStamp = 0;
    return Strings::ToHex(Digest::Sha256(AsBytes(SaveText::Write(record))));
}

}  // namespace

void ServerGameData::Init() {
    MessageMgr::RegisterMsg<cspb::SyncDataAck>(kListener, Bind(this, &ServerGameData::OnSyncDataAck));
    syncData_.reset();
    isLoggedIn_ = isReplacementPostponed_ = false;
    isActive_ = CanRepairRecords();
    if (!isActive_) return D::Error("The save record is not loaded, because a table of the armies cannot be read");
    if (MainConfig::I->isNoNet) return InitWithoutNetwork();

    // The count survives a new login of the same character, so that unreadable answers add up
    // across connections.
    if (owner_ != Logic::LPlayer::I().PlayerID) unreadableAnswers_ = 0;
    owner_ = Logic::LPlayer::I().PlayerID;
    LocalCopy::RestoreKept(*owner_);
    // A copy without an owner passes this test. Another character's copy is not loaded; the
    // offline player's copy gets its chance later, in `CreateRecord`.
    if (LocalCopy::Owner().value_or(*owner_) == owner_) syncData_ = ReadLocalCopy();
    // Mark the local copy as this character's. A copy without an owner is loaded for any character that logs in.
    if (syncData_) LocalCopy::SetOwner(*owner_);
    // Must come before `SyncToServer`, which sends a read only once `OnLoggedIn` has set
    // `isLoggedIn_`.
    ListenToConnection();
    SyncToServer();

    // `Init` runs again at each login, but the timer of the first run goes on.
    if (exchangeTimer_.IsActive()) return;
    exchangeTimer_.Every(kExchangeIntervalSeconds, Bind(this, &ServerGameData::SyncToServer));
}

void ServerGameData::InitWithoutNetwork() {
    LocalCopy::RestoreKept(LocalCopy::kOfflinePlayer);
    syncData_ = ReadLocalCopy();
    owner_ = syncData_ ? LocalCopy::Owner() : LocalCopy::kOfflinePlayer;
    if (!syncData_) syncData_ = NewPlayersRecord();
}

void ServerGameData::ListenToConnection() {
    OnLoggedIn();
    // Removed first, so that a repeated `Init` does not add the handler twice.
    GameServer::LinkOpened().Remove(Bind(this, &ServerGameData::OnLinkOpened));
    GameServer::LinkOpened().Add(Bind(this, &ServerGameData::OnLinkOpened));
    EventMgr::RegisterEvent(TEventType::ReconnectSuccess, Bind(this, &ServerGameData::OnLoggedIn), kListener);
}

void ServerGameData::OnLoggedIn() {
    isLoggedIn_ = true;
    // Answers to requests from the previous connection are no longer awaited.
    isNextAnswerOutdated_ = false;
    awaitedAnswer_ = Request::None;
}

bool ServerGameData::IsLinked() const { return isLoggedIn_ && GameServer::IsConnected(); }

void ServerGameData::Send(Request request, std::string data) {
    awaitedAnswer_ = request;
    MessageMgr::Send(cspb::SyncDataReq{.isRead = request == Request::Read, .data = std::move(data)});
}

void ServerGameData::SyncToServer() {
    if (!IsLinked()) {
        Qelt::ThreadMgr::RunInMainThread([] { EventMgr::FireEvent(TEventType::TryReconnect); });
    } else if (isActive_) {
        Send(Request::Read, SaveText::kNoRecord);
    }
}

void ServerGameData::PushBeforeLeaving() {
    // `IsLinked` is tested first, because `HasUnsentChanges` needs an owner, which can be missing
    // without a network.
    if (!IsLinked() || !HasUnsentChanges()) return;
    SyncToServer();
    const Stopwatch waited;
    // The loop blocks the main thread, so it must run the network itself to get answers. If the
    // answer to the read makes `Compare` push, `awaitedAnswer_` becomes `Push` and the loop also
    // waits for that answer, within the same 2 s.
    while (IsLinked() && awaitedAnswer_ != Request::None && waited.Seconds() < kLeavingTimeoutSeconds) {
        Time::CurrentClock().Sleep(std::chrono::milliseconds(2));
        Qelt::NetMgr::FixedUpdate();
    }
}

void ServerGameData::SyncAfterReturn() {
    if (IsLinked()) SyncToServer();
}

void ServerGameData::SyncAfterBattle() {
    if (std::exchange(isReplacementPostponed_, false)) SyncToServer();
}

void ServerGameData::PushAtOnce() {
    if (!syncData_ || !IsLinked()) return;
    // A push from `Compare` does not get here, because `OnSyncDataAck` has already cleared
    // `awaitedAnswer_`.
    if (awaitedAnswer_ == Request::Read) isNextAnswerOutdated_ = true;
    pushed_ = FingerprintOf(*syncData_);
    Send(Request::Push, SaveText::Write(*syncData_));
}

void ServerGameData::ReadFormServer() { Send(Request::Read, ""); }

void ServerGameData::OnSyncDataAck(const cspb::SyncDataAck& ack) {
    // An outdated answer leaves `awaitedAnswer_` at `Push`, so the answer after it is taken as the
    // one to the push.
    if (!isActive_ || std::exchange(isNextAnswerOutdated_, false)) return;
    const bool answersRead = std::exchange(awaitedAnswer_, Request::None) == Request::Read;
    const auto answer = ReadAndRepair(ack.data, "server's");
    // The first and second unreadable answers in a row end here. The third raises the count to 3
    // and goes on as if the server had no record.
    if (!answer && ++unreadableAnswers_ < kUnreadableAnswersForNoRecord) return;
    unreadableAnswers_ = 0;

    const cspb::SyncData serverCopy = answer && *answer ? **answer : NewPlayersRecord();
    // `Compare` dereferences `syncData_`, so a record must exist before it runs.
    if (!syncData_) CreateRecord(serverCopy);
    Compare(serverCopy, answersRead);
}

void ServerGameData::CreateRecord(const cspb::SyncData& serverCopy) {
    if (LocalCopy::Owner() == LocalCopy::kOfflinePlayer) syncData_ = ReadLocalCopy();
    // With equal progress, the offline player's copy wins and from now on belongs to this
    // character.
    if (syncData_ && CompareProgress(*syncData_, serverCopy) >= 0) {
        LocalCopy::SetOwner(*owner_);
    } else {
        syncData_ = serverCopy;
    }
    SetLocalData();
}

bool ServerGameData::HasUnsentChanges() const {
    return syncData_ && FingerprintOf(*syncData_) != LocalCopy::Common(*owner_);
}

void ServerGameData::Compare(const cspb::SyncData& serverCopy, bool answersRead) {
    const std::string fingerprint = FingerprintOf(serverCopy);
    const bool isSame = fingerprint == FingerprintOf(*syncData_);
    // The server holds the player's current record, or the one last pushed. In the second case,
    // the player has changed the record since, and only the common fingerprint moves forward.
    if (isSame || fingerprint == pushed_) {
        LocalCopy::SetCommon(*owner_, fingerprint);
        pushed_.clear();
    }
    if (isSame) return;

    const auto order = CompareProgress(serverCopy, *syncData_);
    // More progress on the server always wins. With equal progress, the server's copy wins only in
    // answer to a read and if the player has no unsent changes. The answer to a push never starts
    // another push, which keeps the two sides from answering each other endlessly.
    if (order > 0 || (order == 0 && answersRead && !HasUnsentChanges())) {
        UseServerCopy(serverCopy);
    } else if (answersRead) {
        // The common record needs no backup, since the player's record has developed from it.
        if (fingerprint != LocalCopy::Common(*owner_)) BackUp(serverCopy);
        PushAtOnce();
    }
}

void ServerGameData::UseServerCopy(const cspb::SyncData& serverCopy) {
    isReplacementPostponed_ = GamePlay::IsInBattle();
    // Nothing has changed yet, so the exchange after the battle can decide afresh.
    if (isReplacementPostponed_) return;
    BackUp(*syncData_);
    syncData_ = serverCopy;
    LocalCopy::SetCommon(*owner_, FingerprintOf(serverCopy));
    pushed_.clear();
    SetLocalData();
    // Called last, when the new record is already in memory and stored.
    afterReplacement();
}

void ServerGameData::BackUp(const cspb::SyncData& replaced) const {
    const auto kept = SaveText::Read(LocalCopy::Replaced(*owner_));
    // A kept backup gives way only to a record with at least as much progress.
    if (kept && *kept && CompareProgress(**kept, replaced) > 0) return;
    LocalCopy::SetReplaced(*owner_, SaveText::Write(replaced));
}

void ServerGameData::CleanServerData() {
    syncData_.reset();
    // Makes `OnSyncDataAck` ignore the answer and `SyncToServer` send no reads until the next
    // `Init`. Otherwise, the answer would create a record again.
    isActive_ = false;
    Send(Request::Push, SaveText::kNoRecord);
    LocalCopy::Write(owner_, SaveText::kNoRecord);
}

bool ServerGameData::IsNewMachine() { return !ReadLocalCopyUnrepaired(); }

cspb::SyncData ServerGameData::GetLocalData() { return ReadLocalCopyUnrepaired().value_or(cspb::SyncData()); }

void ServerGameData::SetLocalData() {
    if (!syncData_) return;
    // Runs before the record is written, so that the text contains the updated idle reward.
    Guard(beforeStore);
    LocalCopy::Write(owner_, SaveText::Write(*syncData_));
}

}  // namespace Game::Data
