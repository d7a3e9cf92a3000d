#pragma once

#include <memory>
#include <optional>

#include "foundation/frame/NTimer.h"
#include "game/save/RecordExchange.h"
#include "protocol/messages/SaveRecord.h"

namespace Game::Data {

/// Owns the save record, the player's whole progress: keeps a copy in the settings and exchanges it with the game
/// server. What comes from either is repaired first. While there is no record, reads give 0 or an empty list and writes
/// do nothing. Main thread only.
class ServerGameData {
public:
    static constexpr float kPushIntervalSeconds = 300;

    /// Called before each write of the local copy, for values that accrue with time and are not stored one by one.
    Callback<> beforeStore;
    /// Called when the server's record has taken the place of one that the game may already stand on.
    Callback<> afterReplacement;

    ServerGameData() = default;
    ServerGameData(const ServerGameData&) = delete;
    ServerGameData& operator=(const ServerGameData&) = delete;

    /// Starts the record of the character that has just logged in, or of the demo without a network. The local copy of
    /// each is his own, also after another's took its place; without one there is no record until the server has
    /// answered. There is none either, and nothing is pushed, while the tables that it is judged by are missing.
    void Init();
    void Dispose() {}

    /// Pushes a record that has anything new for the server, and else asks for the server's copy, in which another
    /// device may have gone on. Without a link on which the character is logged in, `TryReconnect` is fired instead,
    /// through the main-thread queue.
    void SyncToServer();
    /// For when the player leaves, so that another device can go on from here. Waits a moment for the answer, without
    /// which the next login would push this record over the other device's. Without a link it does nothing.
    void PushBeforeLeaving();
    /// For when he comes back, before he can do anything new: another device may have gone on meanwhile. Without a link
    /// the reconnection sees to it.
    void SyncAfterReturn();
    void ReadFormServer();
    /// Whether the server's copy was asked for and may still come, though there may be a record already.
    bool AwaitsServerCopy() const { return exchange_.AwaitsServerCopy(); }
    /// A record that is news becomes the player's, unless he has gone on since the request, or has armies and it none.
    /// The one that yields is set aside. An answer without a readable record matters only to a device that has none
    /// either, whose player begins anew.
    void OnSyncDataAck(const cspb::SyncDataAck& ack);
    /// Drops the record here and on the server, so that the next start is that of a new player.
    void CleanServerData();

    /// Whether the device holds no readable copy.
    static bool IsNewMachine();
    /// Gives an empty record if the device holds no readable copy.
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

    /// Type 0 is gold and 1 diamonds.
    void UpdateData(int type, int32_t count);
    void UpdateCurrentLevelData(int32_t currentLevel);
    void UpdataFormationData(std::vector<cspb::FormationData> formation);
    void UpdateFormationBagData(std::vector<cspb::FormationBagData> bag);
    void UpdateFlashcardCount(int32_t count);
    void UpdateFlashcardCost(int32_t type, int32_t cost);
    void UpdateFlushcardData(std::vector<cspb::FlushcardRewardData> armies);
    /// Reaches the local copy only with the next other write.
    void UpdateFakeWarResCount(int32_t count);
    /// Reaches the local copy only with the next other write.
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

    bool LocalCopyIsOwn() const;
    std::optional<cspb::SyncData> ReadOwnCopy();
    void InitWithoutNetwork();
    void FollowLink();
    void OnLinkOpened() { ownerIsOnLink_ = false; }
    void OnOwnerLoggedIn();
    bool IsLinked() const;
    bool HasNewsForServer() const;
    void TakeFirstAnswer(std::optional<cspb::SyncData> serverCopy);
    void SetAsideLoser(const cspb::SyncData& loser) const;

    /// `Resting` before the start, after a clean-up and without sound tables; `AwaitingServerCopy` while the device has
    /// no copy of the character's own, or may get back a better one; `Playing` with a record, and only then.
    enum class Phase { Resting, AwaitingServerCopy, Playing };

    Phase phase_ = Phase::Resting;
    std::optional<cspb::SyncData> syncData_;
    /// The player whose record it is; 0 if it was made without a network, nothing if that is not known.
    std::optional<int64_t> owner_;
    /// Whether the record's player is logged in on the present link, whatever the phase.
    bool ownerIsOnLink_ = false;
    RecordExchange exchange_;
    /// How many garbled answers have come in place of a first copy.
    int garbledAnswers_ = 0;
    std::shared_ptr<Qelt::NTimer::Timer> pushTimer_;
};

}  // namespace Game::Data
