/*
 * Connects the home screen's buttons, chest, level page and tutorial steps to the game's data.
 * OnLoad does the one-time binding, OnShown redraws from the save and starts the refresh timer,
 * and OnHidden stops what must not go on in the background. FlushFakeWarReward chooses which chest
 * look is visible and PlayOnChest animates the active one, so the look has to be chosen first. The
 * events for coin effects share the counter playGetCoin, which opens the chest for the first
 * effect and closes it after the last.
 */
#include "game/screens/home/UIMainView.h"

#include "app/services/BILog.h"
#include "app/settings/UIGameSetting.h"
#include "base/Log.h"
#include "core/localization/LocalizationMgr.h"
#include "core/scenes/GameInstance.h"
#include "engine/ui/graphics/RawImage.h"
#include "foundation/audio/GameAudioID.h"
#include "game/idle/FakeWarManage.h"
#include "game/progress/Victory.h"
#include "game/save/GameData.h"
#include "game/screens/bars/UITopResource.h"
#include "game/screens/home/LevelPage.h"
#include "game/screens/home/UIFakeWarRewardPop.h"
#include "game/screens/level/UILevel.h"
#include "game/screens/shop/UILotteryPop.h"
#include "game/shop/Purchases.h"
#include "game/tutorial/TutorialMgr.h"
#include "game/tutorial/UITutorialDialogue.h"
#include "game/tutorial/UITutorialHand.h"
#include "ui/panels/WndMgr.h"
#include "ui/tools/UITools.h"

namespace UI {

using Game::Config::GameInstance;
using Game::Data::GameData;
using Game::Sprite::FakeWar::FakeWarManage;
using Game::Tutorial::TutorialMgr;
using Game::Tutorial::TutorStep;

namespace {

constexpr char kBattleButton[] = "Root/Middle/Battle";
constexpr float kChestRefreshSeconds = 5;
constexpr float kWonArmyDelay = 0.5f;

// The values are indices into rewardBoxList, so their order must match the order in which OnLoad
// adds chest1, chest2 and chest3.
enum ChestStage { kEmptyChest, kFillingChest, kFullChest };

void EnableIdleBattleCamera(bool enabled) {
    if (const Ref<Camera> camera = GameInstance::FakeWarCamera()) camera->Owner().SetActive(enabled);
}

void PresentWonArmy(int armyId) {
    const Game::Data::Victory& victory = Game::Data::Victory::Last();
    // If the last victory's army found no place, the player is told that there is no room instead
    // of seeing the card.
    if (victory.armyId == armyId && !victory.isArmyPlaced)
        return Game::Data::Purchases::Explain(Game::Data::Purchases::Refusal::NoRoom);
    const auto card = std::make_shared<UICardData>();
    card->idList = {armyId};
    card->DrawCardType = DrawCardTypEnum::DIAMOND_SINGLE_DRAW;
    card->showMoreBtn = false;
    WndMgr::Show<UILotteryPop>(card);
}

}  // namespace

void UIMainView::OnLoad() {
    for (const char* chest : {"chest1", "chest2", "chest3"}) rewardBoxList.emplace_back(At("Root/IdleReward")[chest]);
    At(kBattleButton)["Text"].SetText(Qelt::Localization::LocalizationMgr::Get("ui_main_btn_battle"));
    // The idle battle has its own camera. It draws into the texture that this image displays,
    // which puts the battle inside the UI.
    if (const Ref<Camera> camera = GameInstance::FakeWarCamera())
        camera->targetTexture = At("Root/FakeWar").Get<RawImage>()->MainTexture().As<RenderTexture>();

    AddPageButton(kBattleButton, "battle", GameAudioID::ui_button_click, Bind(this, &UIMainView::OnClickBattle));
    AddPageButton("Root/Top/Set", "setting", GameAudioID::ui_panel_common_open, [] { WndMgr::Show<UIGameSetting>(); });
    AddPageButton("Root/IdleReward", "reward", GameAudioID::ui_panel_common_open,
                  Bind(this, &UIMainView::OnClickIdleReward));
    AddPageButton("Root/Top/Task", "task", GameAudioID::ui_button_click, &UITools::UnopenTips);

    mainBottom = UIMainBottom::Creat(GetChild("Root"));
    mainBottom->Show(UIMainBottom::kHome, "UIMainView");
    UIMainBottom::SetClickCallBack(Bind(this, &UIMainView::Hide));

    TutorialMgr& tutorial = TutorialMgr::I();
    tutorial.RegisterStepTrigger(TutorStep::STEP_START_DIALOGUE, Bind(this, &UIMainView::DoTutorStartDialogue));
    tutorial.RegisterStepTrigger(TutorStep::STEP_BATTLE_BTN, Bind(this, &UIMainView::DoTutorBattleBtn));
    RegisterEvent(TEventType::FakeWarRewardGet, Callback<EventArgs&>(Bind(this, &UIMainView::FlushGetRewardAnim)));
    RegisterEvent(TEventType::FakeWarCloseGoldenChest, Callback<>(Bind(this, &UIMainView::CloseGoldenChest)));
}

void UIMainView::OnShown() {
    UIBase::OnShown();
    // The preload shows this screen briefly, before a save record is loaded.
    if (!GameData::I().ServerData().GetSyncData()) return;

    SetGameLevelData();
    SetImageByAtlas();
    FlushFakeWarReward(/*isGetCoin=*/false);
    // Coin effects can outlast a showing, as the counter is not reset on hiding. This comes after
    // the refresh above, which activates the right chest and may start the shake that the opening
    // replaces.
    if (playGetCoin > 0) PlayOnChest("goldchest1_open");
    flushTime.Every(kChestRefreshSeconds, [home = Ref(this)] {
        if (home) home->FlushFakeWarReward(/*isGetCoin=*/false);
    });
    if (const Ref<Camera> camera = GameInstance::MainCamera()) camera->SetEnabled(true);
    EnableIdleBattleCamera(true);
    TopBar().SetClickShopCallBack(Bind(this, &UIMainView::OpenGoldOffers));
    TutorialMgr::I().Trigger({TutorStep::STEP_START_DIALOGUE, TutorStep::STEP_BATTLE_BTN});
    // The data is optional; without it no rewards are presented.
    if (const auto rewards = DataAs<UIMainViewData>()) PresentRewards(*rewards);
    GameData::I().ServerData().SyncAfterBattle();
}

void UIMainView::OnHidden() {
    EnableIdleBattleCamera(false);
    flushTime.Stop();
    wonArmyTimer_.Stop();
    // Drops the rewards so that a later showing without new data does not present them again.
    InitData = nullptr;
    UITutorialDialogue::Close();
}

void UIMainView::AddPageButton(std::string_view path, std::string toPage, int sound, Callback<> handler) {
    const View button = At(path);
    // The lambda outlives this call, so it captures copies and the button's view, not the path.
    // The click is reported before the handler runs, since the handler may hide this screen.
    button.OnClick([page = Name(), button, toPage, sound, handler] {
        BILog::UserClick(page + "." + button->Name(), page, toPage);
        PlaySound(sound);
        handler();
    });
}

void UIMainView::OnClickBattle() {
    // Checked before anything changes: if the battle screen cannot be loaded, the tutorial step
    // stays unfinished and the home screen stays visible.
    if (!WndMgr::EnsureLoaded<UILevel>()) return UITools::UnopenTips();
    TutorialMgr::I().FinishStep(TutorStep::STEP_BATTLE_BTN);
    Hide();
    WndMgr::Show<UILevel>();
    FakeWarManage::I().isStartFake = false;
}

void UIMainView::OnClickIdleReward() {
    // The popup throws when there is no reward, so it is not opened then.
    if (!FakeWarManage::I().fakeWarReward) return;
    const auto data = std::make_shared<UIFakeWarRewardPopData>();
    // The popup's "collected" flag arrives as isGetCoin, so closing it refreshes the chest in
    // either case, but coins fly only after a collection.
    data->closeCallBack = Bind(this, &UIMainView::FlushFakeWarReward);
    WndMgr::Show<UIFakeWarRewardPop>(data);
}

void UIMainView::SetGameLevelData() {
    LevelPage::Show(At("Root/Middle/Level"), GameData::I().LevelData().CurrGameLevel());
}

void UIMainView::SetImageByAtlas() { At("Root/Top/Set/SetImg").SetSprite("MainViewAtlas", "menu_btn_setting"); }

void UIMainView::PresentRewards(const UIMainViewData& rewards) {
    if (rewards.isShowFlyGold) TopBar().Fly(GameCurrencyEnum::CURRENCY_GOLD);
    if (rewards.isShowFlyDiamond) TopBar().Fly(GameCurrencyEnum::CURRENCY_DIAMOND);
    // The delayed call keeps only the id, because the rewards object is released when the screen
    // is hidden.
    if (const int armyId = rewards.showGotArmy; armyId > 0)
        wonArmyTimer_.After(kWonArmyDelay, [armyId] { PresentWonArmy(armyId); });
}

void UIMainView::FlushFakeWarReward(bool isGetCoin) {
    const auto& reward = FakeWarManage::I().fakeWarReward;
    if (!reward) return;
    // The popup's callback can arrive while this screen is hidden; then only the chest is updated.
    if (isGetCoin && IsShow()) TopBar().Fly(GameCurrencyEnum::CURRENCY_GOLD);

    const bool isFull = reward->GetIsFull();
    reward->CalculateFakeWarReward();
    const int32_t gold = reward->goldCount;
    if (gold < 0) Log::Error("单机模式和网络模式频繁切换导致存档时间出问题, 请清档！！！");

    for (const RewardBox& box : rewardBoxList) box.effGet.Hide();
    // At most one look is visible. Gold 0 shows the empty chest even if isFull is set, and gold
    // 120 shows the filling or the full one depending on isFull. A negative amount, logged above,
    // shows none of them.
    rewardBoxList[kEmptyChest].rewardObj.Show(gold == 0);
    rewardBoxList[kFillingChest].rewardObj.Show(gold > 0 && !isFull);
    rewardBoxList[kFullChest].rewardObj.Show(gold > 0 && isFull);
    // Runs after the looks are switched, because PlayOnChest skips inactive ones. The refresh
    // timer repeats it, so a full chest shakes again every five seconds.
    if (gold > 0 && isFull) PlayOnChest("goldchest1_shake");
}

void UIMainView::FlushGetRewardAnim(EventArgs& args) {
    // The first effect counts only if the event's first argument is a bool; its value is not read.
    // Once the counter is above 0, each further event counts whatever it carries.
    if (playGetCoin == 0 && !args.Holds<bool>(0)) return;
    if (++playGetCoin == 1) PlayOnChest("goldchest1_open");
}

void UIMainView::CloseGoldenChest() {
    // Three effects raise the counter to 3, and the closings take it to 2, 1 and 0, with the
    // animation only at 0. The clamp matters for a surplus event: at -1, the next effect would
    // raise the counter to 0 and the chest would not open.
    playGetCoin = std::max(playGetCoin - 1, 0);
    if (playGetCoin == 0) PlayOnChest("GoldChest_close");
}

void UIMainView::PlayOnChest(const std::string& state) {
    for (const RewardBox& box : rewardBoxList) {
        // Looks hidden by FlushFakeWarReward are skipped, and so are all of them while a parent
        // object is inactive.
        if (box.rewardObj->ActiveInHierarchy()) box.rewardAnimator.Play(state);
    }
}

void UIMainView::DoTutorStartDialogue() {
    UITutorialDialogue::ShowLines({{"dialog_tutorail_001"}, {"dialog_tutorail_002"}, {"dialog_tutorail_003"}}, [] {
        // The dialogue's step is finished before the next one is triggered, so the pointer to the
        // battle button can follow without the screen being shown again.
        TutorialMgr::I().FinishStep(TutorStep::STEP_START_DIALOGUE);
        TutorialMgr::I().Trigger(TutorStep::STEP_BATTLE_BTN);
    });
}

// One above this screen's canvas order, so that the hand is drawn over it.
void UIMainView::DoTutorBattleBtn() { UITutorialHand::CreateOnUI(GetChild(kBattleButton), CanvasOrder() + 1); }

}  // namespace UI
