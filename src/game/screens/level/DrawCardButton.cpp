/*
 * Buys the gold pack from the battle screen and animates the new armies to their places.
 * ClickFightCard opens the card popup with a callback for its confirmation; that callback starts
 * the trails, and OnArrived reveals each army when its trail lands. posIdList_ is shared with the
 * popup's data, so the flights read the positions of the latest purchase from it. effects_ holds
 * the trails and bursts, so that the next purchase can end those still running.
 */
#include "game/screens/level/DrawCardButton.h"

#include "battle/armies/TBaseArmyFormation.h"
#include "core/localization/LocalizationMgr.h"
#include "engine/scene/Templates.h"
#include "engine/ui/UiRect.h"
#include "engine/ui/canvas/Canvas.h"
#include "foundation/audio/GameAudioID.h"
#include "game/board/TerrainMgr.h"
#include "game/save/GameData.h"
#include "game/screens/level/UILevel.h"
#include "game/screens/shop/DrawCycle.h"
#include "game/screens/shop/UILotteryPop.h"
#include "game/shop/Purchases.h"
#include "game/tutorial/TutorialMgr.h"
#include "game/tutorial/UITutorialHand.h"
#include "game/tutorial/UITutorialTip.h"
#include "game/widgets/PlayParabolaAnimation.h"
#include "ui/panels/WndMgr.h"
#include "ui/tools/UITools.h"

namespace UI {

namespace Purchases = Game::Data::Purchases;
using Game::Data::FormationGameData;
using Game::Data::GameData;
using Game::Tutorial::TutorialMgr;
using Game::Tutorial::TutorStep;

namespace {

constexpr float kSecondsToBoard = 1.5f;
constexpr float kSecondsToBag = 1;
constexpr float kBurstSeconds = 0.5f;

// Only a lack of gold counts. If the purchase would be refused for another reason, the button
// still looks affordable, and the click explains the refusal.
bool CanPayGoldPack() { return Purchases::Check(Purchases::Pack::Gold) != Purchases::Refusal::NotEnoughGold; }

}  // namespace

DrawCardButton::DrawCardButton(const View& screen, Callback<> openGoldOffers)
    : screen_(screen),
      button_(screen["Root/Battle/DrawCard"]),
      effRoot_(screen["Root/DrawCardEff"]),
      openGoldOffers_(std::move(openGoldOffers)) {
    button_.OnClick(Bind(this, &DrawCardButton::ClickFightCard));
}

void DrawCardButton::ShowDrawCard() {
    const bool canPay = CanPayGoldPack();
    button_["Text"].SetNumber(Purchases::TermsOf(Purchases::Pack::Gold).price);
    button_["Text"].SetColor(canPay ? UITools::GameColor::Yellow : UITools::GameColor::Red);
    button_["reddot"].Show(canPay);
}

void DrawCardButton::ResetDrawSlider() { ShowDrawCycle(button_["DrawSlider"]); }

void DrawCardButton::ClickFightCard() {
    const Purchases::Draw draw = Purchases::Buy(Purchases::Pack::Gold);
    // Too little gold leads to an offer to get more, so it is split off before the general
    // explanation of refusals.
    if (draw.refusal == Purchases::Refusal::NotEnoughGold) return ClickFightCardNoMoney();
    if (!draw) return Purchases::Explain(draw.refusal);

    // Must run before the list is handed to the new popup; otherwise the positions of the previous
    // purchase would fly again.
    FinishFlights();
    const std::shared_ptr<UICardData> cards = UICardData::Of(Purchases::Pack::Gold, draw);
    cards->confirmCallBack = Bind(this, &DrawCardButton::PlayDrawCardSucceedEffect);
    // This is the same list object, not a copy, and it is set before the new armies are added.
    cards->posIdList = posIdList_;
    cards->showMoreBtn = !TutorialMgr::I().IsCurStep(TutorStep::STEP_LOTTERY);
    UILevel::SetCameraPos(/*idDefault=*/true);
    cards->AddNewArmies(draw.posIds);
    WndMgr::Show<UILotteryPop>(cards);

    GameScreen::PlaySound(GameAudioID::ui_button_consume);
    GameScreen::PlaySound(GameAudioID::ui_gear_complete);
    // The purchase changed the player's gold and the draw cycle, so the price colour, the red dot
    // and the slider are drawn again.
    ShowDrawCard();
    ResetDrawSlider();
    UITutorialHand::Hide();
    UITutorialTip::Close();
}

void DrawCardButton::ClickFightCardNoMoney() {
    GameScreen::PlaySound(GameAudioID::ui_toast_error);
    UITools::ShowMsgBox("Whether to get more coin？", "Not Enough Coin", "OK", openGoldOffers_);
}

void DrawCardButton::FinishFlights() {
    for (const Ref<SceneObject>& effect : std::exchange(effects_, {})) DestroyNow(effect);
    // Armies whose trail was cut short would not be revealed by OnArrived, so they are shown here.
    // The exchange empties the shared list but keeps the list object itself.
    for (const int posId : std::exchange(*posIdList_, {})) UICardData::ShowArmyOn(posId, true);
}

void DrawCardButton::PlayDrawCardSucceedEffect() {
    for (const int posId : *posIdList_) {
        if (posId != FormationGameData::kInBag) FlyToFormation(posId);
    }
    // Armies on the board get a trail each, those in the bag share one. Positions 4, kInBag,
    // kInBag start two trails: one to tile 4 and one to the barracks button.
    if (std::ranges::count(*posIdList_, FormationGameData::kInBag) > 0) FlyToBag();
}

void DrawCardButton::FlyToFormation(int posId) {
    const Vector3 tile = TerrainMgr::I().GetPhalanx(std::to_string(posId))->root->Position();
    const Vector2 seenAt = UITools::WordToScenePoint(*effRoot_.Get<UiRect>(), tile).point;
    const View target = effRoot_["pos"];
    // This child serves as a marker: it is placed in the local coordinates of effRoot_, and its
    // world position is then read as the target. The next flight moves it again, which does no
    // harm because StartFlight takes the target by value.
    target->SetLocalPosition({seenAt.x, seenAt.y, 0});

    PlayParabolaAnimation& trail = NewTrail(kSecondsToBoard);
    trail.IsXRandom = trail.IsYRandom = true;
    trail.MaxOffsetX = 10;
    trail.MinOffsetY = 80;
    trail.MaxOffsetY = 95;
    StartFlight(trail, target->Position(), posId);
}

void DrawCardButton::FlyToBag() {
    StartFlight(NewTrail(kSecondsToBag), screen_["Root/Battle/Barracks"]->Position(), FormationGameData::kInBag);
}

PlayParabolaAnimation& DrawCardButton::NewTrail(float seconds) {
    const Ref<SceneObject> trail = Templates::Copy(*effRoot_["ui_chouka_trail"].Object(), effRoot_.Object());
    // Recorded at once, so that FinishFlights can remove the trail even in mid-flight.
    effects_.push_back(trail);
    trail->SetActive(true);
    PlayParabolaAnimation& flight = *trail->GetOrAddComponent<PlayParabolaAnimation>();
    flight.SetDuration(seconds);
    return flight;
}

void DrawCardButton::StartFlight(PlayParabolaAnimation& trail, Vector3 target, int posId) {
    const Ref<SceneObject> star = trail.Owner();
    trail.BeginPlay(star->Position(), target, nullptr, /*isOffset=*/false, [button = Ref(this), star, posId] {
        // The button may be destroyed while the star is in the air; the arrival is then dropped.
        if (button) button->OnArrived(star, posId);
    });
}

void DrawCardButton::OnArrived(Ref<SceneObject> trail, int posId) {
    const Ref<SceneObject> burst = Templates::Copy(*effRoot_["ui_chouka_get"].Object(), effRoot_.Object());
    effects_.push_back(burst);
    // The burst takes over the trail's last position. The trail disappears at once, but both
    // objects are destroyed only after the burst has had its half second.
    burst->SetPosition(trail->Position());
    burst->SetActive(true);
    trail->SetActive(false);
    Destroy(trail, kBurstSeconds);
    Destroy(burst, kBurstSeconds);

    // For the shared bag trail the id is kInBag, not a tile.
    UICardData::ShowArmyOn(posId, true);
    TutorialMgr::I().Trigger(TutorStep::STEP_COMPOSE_BTN);
}

void DrawCardButton::DoTutorLottery() {
    // Without enough gold the hand would point at a button that cannot complete the step, so no
    // hint appears.
    if (!CanPayGoldPack()) return;
    UITutorialHand::CreateOnUI(button_.Object(), UILevel::kHandOrder);
    UITutorialTip::Show(screen_.Object(), Qelt::Localization::LocalizationMgr::Get("ui_tutorail_text_pack"),
                        button_.Object(), screen_.Get<Canvas>()->sortingOrder + 1);
}

}  // namespace UI
