#pragma once

#include "base/OrderedMap.h"
#include "foundation/singletons/Ins.h"
#include "protocol/messages/Login.h"

namespace cspb {
struct UnionMemberCityAck;
}

namespace Logic {

/// The game server's profile of the player who is logged in.
class LPlayer : public THelper::Ins<LPlayer> {
public:
    int64_t PlayerID = 0;
    std::string PlayerName;
    int32_t PlayerLevel = 0;
    int32_t AvatarCfgID = 0;
    std::string CustomPlayerHead;
    int32_t FashionCfgID = 0;
    int32_t FreeChangeNameTimes = 0;
    int32_t VipLevel = 0;
    std::string Biography;
    int32_t NationalFlag = 0;
    int32_t FrameId = 0;
    ProtoBuf::Opt<cspb::VoskNews> VoskNews;
    int64_t UnionID = 0;
    std::vector<int32_t> UnLockFrames;
    int32_t Horde = 0;

    /// True if `info` has all parts that the profile needs.
    static bool IsComplete(const ProtoBuf::Opt<cspb::PlayerInfo>& info);

    /// Stores the player and the city of `loginAck`, removes the powers and counters of the previous player, and
    /// listens for a `PlayerInfoAck`, which contains the rest of the profile. Call this only if `IsComplete` is true
    /// for the player of `loginAck`.
    void Init(const cspb::LoginAck& loginAck);
    void DeInit();

    int64_t KillNum() const;
    int64_t MiniGameHighestScore() const;
    const OrderedMap<int32_t, int64_t>& CoutnerData() const { return counterData_; }
    const OrderedMap<int32_t, int32_t>& KillOrderData() const { return killOrderData_; }
    /// The sum of all powers. Wraps around on overflow.
    int64_t TotalPower() const;
    std::vector<cspb::Power> PowerList() const;
    /// 0 if the player has no city.
    int64_t MainCityID() const { return loginCity_ ? loginCity_->cityID : 0; }
    const ProtoBuf::Opt<cspb::PlayerInfo>& LoginPlayerInfo() const { return loginPlayerInfo_; }
    const std::vector<int32_t>& UnlockAvatars() const { return unlockAvatars_; }

    /// Fills the profile and fires `PlayerInfoReceived`. Logs an error and changes nothing if the answer is incomplete.
    void OnPlayerSelfInfoAck(const cspb::PlayerInfoAck& ack);
    void UpdateCounterData(const ProtoBuf::Map<int32_t, int64_t>& counters);
    void OnPlayerCounterNtf(const cspb::PlayerCounterNtf& ntf) { UpdateCounterData(ntf.counter); }
    void UpdateKillOrderData(const ProtoBuf::Map<int32_t, int32_t>& killOrders);
    void OnPowerNtf(const cspb::PowerNtf& ntf) { UpdatePowers(ntf.powers); }

    void TargetPlayerCityReq(int64_t targetPlayerId);
    void OnTargetPlayerCityAck(const cspb::UnionMemberCityAck& ack);
    void DoLiveFeedProfile(int64_t playerId);
    void DoTargetPlayerStatsReq(int64_t playerId);

private:
    void UpdatePowers(const std::vector<cspb::Power>& powers);
    int64_t Counter(int32_t id) const;

    std::vector<int32_t> unlockAvatars_;
    ProtoBuf::Opt<cspb::PlayerInfo> loginPlayerInfo_;
    ProtoBuf::Opt<cspb::CityBrief> loginCity_;
    OrderedMap<int32_t, cspb::Power> powerInfo_;
    OrderedMap<int32_t, int64_t> counterData_;
    OrderedMap<int32_t, int32_t> killOrderData_;
};

}  // namespace Logic
