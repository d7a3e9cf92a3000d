#pragma once

#include "base/Enum.h"

// The events of `EventMgr`. Their numbers are used only inside the client. Many events are never fired, because they
// belong to features that this client does not have.
// clang-format off
DESCRIBED_ENUM(TEventType,
    ApplicationPause, ApplicationResume, ErrorCode, GatewayLogin, AuthLogin, CharacterLogin, SDKLogin,
    GatewayConnecting, GatewayConnected, GatewayDisconnect, AuthLogining, AuthLogined, GatewayReturn, AuthReturn,
    CharacterCreating, CharacterLogining, LoginSucceed, PlayerInfoReceived, TryReconnect, ReconnectBegin,
    ReconnectSuccess, ReconnectFail,

    UpdatePlayerInfo, PlayerPowerChange, PlayerLevelNtf, PlayerChangeName, PlayerCheckName, PlayerChangeAvatar,
    PlayerChangeFrame, PlayerChangeFashion, PlayerBattleDetail, PlayerTargetPlayerBase, PlayerUnlockAvatarList,
    PlayerUnlockAvatarAck, PlayerUnlockFrameAck, PlayerCityDownScale, PlayerUnlockFrameList, PlayerChangeBiography,
    PlayerChangeNationalFlag, PlayerAvatarFrameNtf,

    RefreshItemAck, RefreshVMAck, RefreshXpAck, RefreshRecoverAck, RefreshSoldierAck, RefreshAssetAck, RefreshRssAck,
    UseItemAck, ItemStoreBuyUseAck, ItemStoreBuyAck, ItemStoreAck, DropAsset, HordeStoreItemListUpdate,
    HordeStoreItemUpdate, HordeStoreItemBuyAck,

    MailNewMail, NumMailUnreadChanged, MailListChange, MailAttachmentChange, MailQueryPlayerName, ReadAndCollectAllMail,
    MailNewBattleLog, MailRecentSendPlayerInfo,

    AllianceInfoChange, AllianceRecommendUnionList, AllianceApplyRecordList, AllianceBeInvitedRecordList,
    AllianceQueryList, AllianceCreateCheck, AllianceCreate, AllianceDisband, AllianceJoin, AllianceCancelApply,
    AllianceAgree, AllianceMemberClassChange, AllianceMemberRemove, AllianceNameChange, AllianceNicknameChange,
    AllianceDescChange, AllianceFlagChange, AllianceLangChange, AllianceJoinConditionChange, AllianceSettingChange,
    AllianceInfoDetail, AllianceLeaderTransfer, AllianceApplyRecordChange, AllianceHandleInvite,
    AllianceInvitedRecordChange, AllianceQueryPlayer, AllianceInviteQueryPlayer, AllianceInviteRecommendPlayer,
    AllianceInvitePlayer, AllianceCancelInvitePlayer, AllianceJoining, AllianceJoinSuccess, AllianceExiting,
    AllianceExitSuccess, AllianceRallyInfoUpdate, AllianceRallyListAck, AllianceCreateRallyAck, AllianceDisbandRallyAck,
    AllianceJoinRallyAck, AllianceRallyKickOutAck, AllianceRallyNtf, AllianceRallyDelNtf, AllianceHelpInfoAck,
    AllianceSeekUnionHelpAck, AllianceHelpAllMemberAck, AllianceHaveSeekedUnionHelpNtf, AllianceSeekUnionHelpNtf,
    AllianceBeUnionHelpedNtf, UnionGiftOverviewAck, UnionGiftClaimAck, UnionGiftTreasureBoxAck, UnionResearchAck,
    UnionGiftCountNtf, UnionTechRecommendAck, UnionTechDonateAck, UnionTechResearchAck, UnionResearchNtf,
    UnionCantStartResearch, UnionApplySuccess, UnionApplyFaild,

    EntityOutOfView, WildMapViewAck, EntityCreate, EntityUpdate, EntityDelete, CityTeleportOut, CityTeleportAck,
    ActiveShieldSucceed, TroopReturned, TroopDelete, BattleFrameNtf, BattleResult, SceneWorldLoaded, TroopCreated,
    RallyStart, RallyCreated, RallyBattleStart, RallyBattleEnd, BattleFrameBoarder, EnterBattle, ExitBattle,
    EntityEnterBattle, EntityExitBattle, TroopStationChange, EntityResourceUpdate, EntityResourceDelete,
    EntityCityUpdate, EntityResourceTroopChange, CameraStopFollow, EntityEnterGather, EntityTroopExitGather,
    EntityTroopEnterGather, EntityHpMp, ScoutTroopCreated, ScoutTroopDelete, ScoutTroopUpdate, RuinsDetailAck,
    RuinsStateChange, PlayerTroopRetreat, EntityRewardBoxUpdate, EntityRallyUpdate,

    WndShowGlobalMask, WndHideGlobalMask, HideUIBluredBackground,

    EVENT_FEED_RECEIVE_POST, EVENT_FEED_RECEIVE_COMMENT, EVENT_FEED_RECEIVE_NOTICE,
    EVENT_FEED_REMOVE_POST_SEND_BY_MUTE_PLAYER, EVENT_FEED_REMOVE_COMMENT_SEND_BY_MUTE_PLAYER,
    EVENT_FEED_GET_PROFILE_ACK, EVENT_FEED_MUTE_PLAYER_ACK, EVENT_FEED_UNMUTE_PLAYER_ACK, EVENT_FEED_CREATE_COMMENT_ACK,
    EVENT_FEED_LIKE_ACK, EVENT_FEED_LIKE_CANCEL_ACK, EVENT_FEED_CREATE_POST_ACK, EVENT_FEED_REPORT_POST_ACK,
    EVENT_FEED_FOLLOW_ACK, EVENT_FEED_UNFOLLOW_ACK, EVENT_FEED_CHANGE_INTRO_ACK, EVENT_FEED_UPLOAD_FILE_SUCCESS,
    EVENT_FEED_UPLOAD_FILE_FAILED, EVENT_FEED_CREATE_PREVIEW_POST, EVENT_FEED_NEW_POST_NTF,

    PlayerHeadInfoAck, ChatReceiveNewMsg, ChatReceiveHistoryMsg, ChatGetAllUnionCustomRooms, ChatUpdatePinnedMsg,
    ChatCreateCustomChatRoomAck, ChatDeleteCustomChatRoomAck, ChatSetChatRoomAuthAck, TextSelectAck, MoveElementAck,
    ChatInputCustomizedEmoji, ChatCreatePreviewMessage, ChatMessageSendSuccess, ChatOnDisconnect,

    GetRelayDetailAck, DefendTroopUpdate, ConvoyDetailAck, ConvoyArrived, ConvoyArrivedRewards, ConvoySpeedUp,
    SelfGatherInfo, GatherInfoDelete,

    HordeInfoChange, HordeAnnouncementAck, AllHordeEliteAck, HordeEliteDetailAck, ChallengeEliteAck,
    HordeEliteRewardAck, EliteRewardStatusNtf, ChallengeEliteInfoAck, HordeEliteStatusNtf, EliteChallengeState,
    EliteRewardStateNtf,

    RocketLaunch, LaunchPadLaunch, LaunchPadShow, RocketAnimationEnd, RocketShowEnd, FakeTrain, TrainLaunch,
    TrainArrivedRelay, FakeTrainDelete, EntityTrainUpdate, SkipRocketLaunch, StartCountdown, RocketLaunchEnd,

    UpdateBuffNtf, UpdateBuffDeleteNtf, PlayerCityAck, BuildingCreateComplete, BuildingLevelUp, UpdateAllBuildingInfo,
    BuildingUpdate, UpdateAllBuildingAreaInfo, UpdateOneDomainInfo, OnBuildingUnlockAck, BuildingCreateAck,
    BuildingUpgradeAck, BuildingDeleteAck, OnBuildingRpAck, OnBuildingAreaUnlockAck, BuildingResGatherAck,
    OnBuildingDeleteNtf, GatherProduceAck, EventCityDownScale, BuildingMoveAck, MoveCityCannotOverlap,
    HospitalQueueUpdate, HospitalWoundedSoldierInfoNtf, HospitalHealingSoldierAck, HospitalHealingSoldierGetAck,
    HospitalHealingSoldierAccelAck, HospitalDisbandWoundedSoldierAck, HospitalCancelHealingAck,
    HospitalHealingSoldierFinish, HospitalReqAllianceHelpClick, InformationCenterOwnNotInformation,
    InformationCenterOwnInformation, InformationCenterWarning, InformationCenterStopWarning,
    InformationCenterUpdateTime, InformationCenterUpdate, InformationCenterUpdateScout, InformationCenterTroopUpdate,
    ResearchUpdate, ResearchCanceled, ResearchBegin, ResearchFinished, CityQueueUpdate,

    CameraPosChange, UpdateAccessToken, PlatformNtf, SdkPushTokenRefresh,

    TrainSoldierFruit, SoldierStatusNtf, SoldierTrainingBegin, WallCombustionStateNtf, WallCityDefenseNtf,
    WallCityDefenseAck, WallExtinguishingAck, WallCityRepairAck, WallChangeGarrisonHeroAck, WallGarrisonHeroNtf,

    WildMapSearchLock, WildMapSearchUnlock, WildMapSearchBeginJump, SearchNoResult, RankListAck, RankListAll,
    TransportRssAck, SupportOtherInfo, AllianceSupportQueueUpdate, AllianceSupportRecordInfo, TargetPlayerCityAck,
    DrillGroundStoredPreSetTroopsAck, DrillGroundUpdateTroopSlotAck, FightUseSkill, FightSkillHit, EnergyGaugeUpdate,

    DailyQuestChestUpdated, DailyQuestChestAwardAck, QuestAwardAck, DailyQuestUpdated, MissionQuestUpdated,
    FinishQuestAction, TroopDeleteTips, LiveFeedProfile, OtherStatsInfo, CityWallFlagUpdated, CityWallSlotUpdated,
    OnPutCityWallFlag, PlaceMetaGameStateUpdate, AchieveUpdated, AchieveAwardAck, DefenseTowerInfoAck, TavernInfoAck,
    GetCalendarRewardAck, GetBartenderRewardAck, TradeAstronautAck, GetStoryTellerRewardAck,

    FTESetHorde, FTESetName, FTEOnCityHallUpgrade, FTEHordeChooseBGSwitchEnd, SettingValueChange,

    GetAllSignAck, SignNtf, UpdateMarking, TransporterUpdate, TransporterCreated, TransporterDeleted, VoskNewsUpdate,
    BreakingNews, PreemptiveEventEnd,

    SecretShopOpen, SecretShopClose, SecretShopUpdate, SecretShopBuySuccess, ShopPackageList, RefreshPackage,
    DeletePackage, BuyPackageAsset, PacakgePopup,

    GuideTimeLineEnd, GuideTargetClick, GuideMaskClick, GuideConvoySpeedUp, StartConvoySpeedUp, TriggerGuideStart,
    TriggerGuideEnd, TriggerGuideAck, FinishTriggerGuideAck, GuideMissionClick, GuideAllianceWelcomeOpen,
    GuideAllianceMainOpen, GuideAttackNpc, ValidClick, BeginShowRewards, ShowNextReward, ErrorAnimationEvent,

    EntityPos = 369, ActivityListUpdate, ActivityDetailUpdate, ActivityClose, ActivityAdd, ActivityGotReward,
    RedPointNumChange, FAQCountUpdate, PhaseStateNtf,

    UpdateSelfSpriteCount, UpdateEnemySpriteCount, ShowGameLevelRecovery, UpdateLevelRevealCount, UpdateCoinCount,
    OnClickDown, OnClickUp, OnDragStart, OnDrag, OnDragEnd, OpenSyntheseTouch, CloseSynTheseTouch, FormationToBag,
    FormationDragUI, FormationDragEndUI, UIUpdateFormation, FakeWarRewardGet, FakeWarCloseGoldenChest,
    HideCommonBlureBackground);
// clang-format on
