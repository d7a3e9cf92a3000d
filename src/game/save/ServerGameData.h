#pragma once

#include <memory>
#include <optional>

#include "foundation/frame/OwnedTimer.h"
#include "protocol/messages/SaveRecord.h"

namespace Game::Data {

/// Owns the save record, the player's whole progress. Keeps a copy in the settings and exchanges it with the game
/// server.
///
/// An exchange reads the server's record and compares it with the player's record. The record with more progress (see
/// `CompareProgress`) replaces the other record, on the device or on the server. `PushAtOnce` and `CleanServerData`
/// send without reading first.
///
/// Records from the settings and from the server are repaired first. Without a record, reads return 0 or an empty list
/// and writes do nothing. Main thread only.
class ServerGameData {
public:
    static constexpr float kExchangeIntervalSeconds = 300;

    /// Called before the record is written to the settings. Updates the idle reward, which grows with time.
    Callback<> beforeStore;
    /// Called after the server's record has replaced the player's.
    Callback<> afterReplacement;

    ServerGameData() = default;
    ServerGameData(const ServerGameData&) = delete;
    ServerGameData& operator=(const ServerGameData&) = delete;

    /// Loads the local copy of the character that has just logged in, and starts an exchange. Without a copy, there is
    /// no record until the server answers. If a table that the repair needs is missing, logs an error, loads no record
    /// and exchanges nothing.
    ///
    /// In a game without a network, loads the offline player's copy or, without that copy, the last player's copy.
    /// Without any copy, creates a record.
    void Init();
    void Dispose() {}

    /// Starts an exchange. If the character is not logged in, fires `TryReconnect` instead.
    void SyncToServer();
    /// Call this when the player leaves the game. If the record has unsent changes, runs an exchange and blocks for at
    /// most 2 s. Does nothing without a connection.
    void PushBeforeLeaving();
    /// Call this when the player returns to the game. Starts an exchange. Does nothing without a connection, because
    /// the game starts an exchange anyway when it has reconnected.
    void SyncAfterReturn();
    /// Starts the exchange that a battle has postponed, if there is one.
    void SyncAfterBattle();
    /// Sends the record without comparing it with the server's record, which may have more progress.
    void PushAtOnce();
    void ReadFormServer();
    bool AwaitsServerCopy() const { return awaitedAnswer_ == Request::Read; }
    void OnSyncDataAck(const cspb::SyncDataAck& ack);
    /// Deletes the record on the device and on the server, so that the game next starts as for a new player. Without a
    /// connection, the server keeps its record.
    void CleanServerData();

    /// Whether the device has no readable copy.
    static bool IsNewMachine();
    /// Returns an empty record if the device has no readable copy.
    static cspb::SyncData GetLocalData();
    void SetLocalData();

    const std::optional<cspb::SyncData>& GetSyncData() const { return syncData_; }
    int32_t GetGoldResCount() const { return Record().GoldResCount; }
    int32_t GetDiamondResCount() const { return Record().DiamondResCount; }
    int32_t GetCurrentLevel() const { return Record().CurrentLevel; }
    int32_t GetFakeWarResCount() const { return Record().FakeWarResCount; }
    int32_t GetFakeWarResEff() const { return Record().FakeWarResEff; }
    int64_t GetFakeWarStartTimeStamp() const { return Record().FakeWarStartTimeStamp; }
    const std::vector<cspb::FormationData>& GetFormation() const { return Record().Formation; }
    const std::vector<cspb::FormationBagData>& GetFormationBag() const { return Record().FormationBag; }
    int32_t GetFlashcardCount() const { return Record().FlashcardCount; }
    int32_t GetFlashcardCost() const { return Record().FlashcardCost; }
    int32_t GetFlashcardCostType() const { return Record().FlashcardCostType; }
    const std::vector<cspb::FlushcardRewardData>& GetFlushcardData() const { return Record().Flushcard; }
    int32_t GetWatchAdsCount() const { return Record().WatchAdsCount; }
    int64_t GetLastWatchAdsTimeStamp() const { return Record().LastWatchAdsTimeStamp; }
    int32_t GetCurTutorialStep() const { return Record().CurTutorialStep; }

    /// `type` is a `GameCurrencyEnum`.
    void UpdateData(int type, int32_t count);
    void UpdateCurrentLevelData(int32_t currentLevel);
    void UpdataFormationData(std::vector<cspb::FormationData> formation);
    void UpdateFormationBagData(std::vector<cspb::FormationBagData> bag);
    void UpdateFlashcardCount(int32_t count);
    void UpdateFlashcardCost(int32_t type, int32_t cost);
    void UpdateFlushcardData(std::vector<cspb::FlushcardRewardData> armies);
    /// Does not store the record, because `beforeStore` calls this function.
    void UpdateFakeWarResCount(int32_t count);
    /// Does not store the record, because `beforeStore` calls this function.
    void UpdateFakeWarResEff(int32_t rate);
    void UpdateFakeWarStartTimeStamp(int64_t timeStamp);
    void ClearFakeWarTime();
    void UpdateWatchAdsCount(int32_t count);
    void UpdateLastWatchAdsTime(int64_t timeStamp);
    void UpdateTutorialStep(int32_t step);

private:
    const cspb::SyncData& Record() const;
    template <class Value>
    void Set(Value cspb::SyncData::*field, std::type_identity_t<Value> value);
    template <class Value>
    void Store(Value cspb::SyncData::*field, std::type_identity_t<Value> value);

    enum class Request { None, Read, Push };

    void InitWithoutNetwork();
    void ListenToConnection();
    void OnLinkOpened() { isLoggedIn_ = false; }
    void OnLoggedIn();
    bool IsLinked() const;
    void Send(Request request, std::string data);

    bool HasUnsentChanges() const;
    void CreateRecord(const cspb::SyncData& serverCopy);
    void Compare(const cspb::SyncData& serverCopy, bool answersRead);
    void UseServerCopy(const cspb::SyncData& serverCopy);
    void BackUp(const cspb::SyncData& replaced) const;

    /// False before `Init`, after `CleanServerData`, and while a needed table is missing.
    bool isActive_ = false;
    std::optional<cspb::SyncData> syncData_;
    /// Nothing if the local copy has no owner, which is only possible in a game without a network.
    std::optional<int64_t> owner_;
    /// Whether the record's owner is logged in on the current connection.
    bool isLoggedIn_ = false;
    /// The latest request, until it is answered.
    Request awaitedAnswer_ = Request::None;
    /// True if `PushAtOnce` was called while a read was unanswered. The next answer is then ignored, because it
    /// contains the server's record from before the push.
    bool isNextAnswerOutdated_ = false;
    /// The fingerprint of the last pushed record, until the server returns this record or replaces the player's. The
    /// player's record may have changed since the push.
    std::string pushed_;
    int unreadableAnswers_ = 0;
    /// True if the server's record should have replaced the player's during a battle. The server's record is read again
    /// after the battle.
    bool isReplacementPostponed_ = false;
    OwnedTimer exchangeTimer_;
};

}  // namespace Game::Data
