/*
 * Keeps the profile of the logged-in player from the server's messages. `Init` takes the identity
 * and the city from the login answer, and the later `PlayerInfoAck` fills the public fields.
 * Powers, counters and kill orders are merged by id into maps, from which the getters compute
 * their results. Requests about other players are only sent here; their data is not stored.
 */
#include "app/login/LPlayer.h"

#include "core/log/D.h"
#include "net/events/EventMgr.h"
#include "net/link/MessageMgr.h"
#include "protocol/messages/FeedProfiles.h"
#include "protocol/messages/Unions.h"

namespace Logic {
namespace {

constexpr int32_t kKillCounter = 12182005;
constexpr int32_t kMiniGameScoreCounter = 10148021;

}  // namespace

// Each part is optional, so the tests go from the outside in. `OnPlayerSelfInfoAck` dereferences
// all three parts after this test.
bool LPlayer::IsComplete(const ProtoBuf::Opt<cspb::PlayerInfo>& info) {
    return info && info->unifyInfo && info->unifyInfo->head;
}

void LPlayer::Init(const cspb::LoginAck& loginAck) {
    // Removes the registration and the maps of an earlier login first, so that a second `Init`
    // does not mix two players.
    DeInit();
    PlayerID = loginAck.playerInfo->unifyInfo->ID;
    loginPlayerInfo_ = loginAck.playerInfo;
    loginCity_ = loginAck.city;
    MessageMgr::RegisterMsg<cspb::PlayerInfoAck>(this, Bind(this, &LPlayer::OnPlayerSelfInfoAck));
}

void LPlayer::DeInit() {
    MessageMgr::UnregisterMsg(this);
    loginPlayerInfo_.Reset();
    loginCity_.Reset();
    powerInfo_.Clear();
    counterData_.Clear();
    killOrderData_.Clear();
}

int64_t LPlayer::KillNum() const { return Counter(kKillCounter); }

int64_t LPlayer::MiniGameHighestScore() const { return Counter(kMiniGameScoreCounter); }

int64_t LPlayer::Counter(int32_t id) const {
    // A counter that the server has not sent yet counts as 0.
    const int64_t* value = counterData_.Find(id);
    return value ? *value : 0;
}

int64_t LPlayer::TotalPower() const {
    uint64_t total = 0;
    // Unsigned addition wraps where signed overflow would be undefined: the largest int64 plus 1
    // becomes the smallest one.
    for (const auto& [cfgId, power] : powerInfo_) total += static_cast<uint64_t>(power.val);
    return static_cast<int64_t>(total);
}

std::vector<cspb::Power> LPlayer::PowerList() const {
    std::vector<cspb::Power> powers;
    for (const auto& [cfgId, power] : powerInfo_) powers.push_back(power);
    return powers;
}

void LPlayer::OnPlayerSelfInfoAck(const cspb::PlayerInfoAck& ack) {
    if (!IsComplete(ack.info)) return Qelt::D::Error("PlayerInfoAck lacks its info, unifyInfo or head");
    const cspb::UnifyPlayerInfo& player = *ack.info->unifyInfo;
    PlayerID = player.ID;
    PlayerName = player.head->name;
    AvatarCfgID = player.head->avatarCfgID;
    CustomPlayerHead = player.head->customHead;
    FrameId = player.head->frame;
    PlayerLevel = player.level;
    FreeChangeNameTimes = ack.info->freeChangeNameTimes;
    VipLevel = player.vipLvl;
    UnionID = player.unionID;
    Biography = player.biography;
    NationalFlag = player.nationalFlag;
    VoskNews = player.vosknews;
    Horde = player.horde;
    UpdatePowers(player.powers);
    // Fired last, so that listeners see the new profile with its powers.
    EventMgr::FireEvent(TEventType::PlayerInfoReceived);
}

void LPlayer::UpdatePowers(const std::vector<cspb::Power>& powers) {
    // Replaces only the listed powers; the others keep their values. If power 1 is 50 and power 2
    // is 30, an update of power 2 to 40 makes the total 90.
    for (const cspb::Power& power : powers) powerInfo_[power.cfgID] = power;
}

void LPlayer::UpdateCounterData(const ProtoBuf::Map<int32_t, int64_t>& counters) {
    for (const auto& [id, value] : counters) counterData_[id] = value;
}

void LPlayer::UpdateKillOrderData(const ProtoBuf::Map<int32_t, int32_t>& killOrders) {
    for (const auto& [id, value] : killOrders) killOrderData_[id] = value;
}

void LPlayer::TargetPlayerCityReq(int64_t targetPlayerId) {
    MessageMgr::Send(cspb::UnionMemberCityReq{.targetPlayerID = targetPlayerId});
}

void LPlayer::OnTargetPlayerCityAck(const cspb::UnionMemberCityAck& ack) {
    EventMgr::FireEvent(TEventType::TargetPlayerCityAck, {ack});
}

void LPlayer::DoLiveFeedProfile(int64_t playerId) { MessageMgr::Send(cspb::GetProfileReq{.getPlayer = playerId}); }

void LPlayer::DoTargetPlayerStatsReq(int64_t playerId) {
    MessageMgr::Send(cspb::PlayerCounterReq{.targetID = playerId});
}

}  // namespace Logic
