/*
 * Runs the drawer of bag armies and the dragging between it and the board. A drag from the bag
 * goes through the three FormationBagDrag handlers, with draggedArmyId_ marking that one is in
 * progress; a drag from the board arrives as events and shares only the card that follows the
 * finger. Drops and merges change the saved formation data, and RefreshList then fills the cards
 * again from it. CancelCardDrag ends a card drag from whatever state it is in, so it runs before
 * the drawer closes or armies are merged.
 */
#include "game/screens/level/Barracks.h"

#include "base/Strings.h"
#include "battle/armies/TBaseArmyFormation.h"
#include "battle/scene/LayerUtils.h"
#include "battle/units/TActor.h"
#include "core/localization/LocalizationMgr.h"
#include "core/scenes/GameInstance.h"
#include "engine/platform/Input.h"
#include "engine/scene/Templates.h"
#include "engine/tasks/Scheduler.h"
#include "engine/ui/UiRect.h"
#include "foundation/audio/GameAudioID.h"
#include "foundation/config/rows/CArmyCfg.h"
#include "game/board/TerrainMgr.h"
#include "game/save/GameData.h"
#include "game/screens/ArmyCard.h"
#include "game/screens/level/UILevel.h"
#include "game/tutorial/TutorialMgr.h"
#include "game/tutorial/UITutorialHand.h"
#include "ui/behaviours/UIDrag.h"
#include "ui/tools/UITools.h"
#include "ui/widgets/lists/CardRow.h"

namespace UI {

using Game::Config::GameInstance;
using Qelt::Localization::LocalizationMgr;

namespace {

constexpr char kCardRow[] = "HorizontalScroll/ScrollView";
constexpr float kMergeEffectSeconds = 2;
/// The distance of the level badge from the dragged soldiers, in canvas units, so that the badge is above their heads
/// on every screen size.
constexpr float kBadgeHeight = 120;
constexpr float kDraggedScale = 1.1f;
constexpr float kDraggedTilt = 5;

Game::Data::FormationGameData& Armies() { return Game::Data::GameData::I().FormationData(); }

// Any object on the UI layer counts, not just the drawer, so a card released over another control
// is not dropped on the board. The shift turns the layer's index into a mask.
bool IsOverDrawer(Vector2 finger) {
    return static_cast<bool>(LayerUtils::ObjectAt(*GameInstance::UICamera(), finger, 1 << LayerUtils::LAYER_UI));
}

/// Returns true if the finger was lifted in this frame. Returns false if the touch was cancelled.
bool IsLifted(int finger) {
    return std::ranges::any_of(Input::Touches(), [finger](const Touch& touch) {
        return touch.fingerId == finger && touch.phase == TouchPhase::Ended;
    });
}

void ShowBagCard(const View& card, int armyId) {
    ArmyCard::ShowSquare(card, *Cfg::C::CArmyCfg::I(armyId));
    card["MergeUp"].Show(Armies().CheckHasAutoMergeList(armyId, /*includeFormation=*/true));
    // Off by default; FormationCallBack turns it on afterwards for merged armies, so this call has
    // to come first there.
    card["Eff/eff_1"].Hide();
}

}  // namespace

Barracks::Barracks(const View& screen)
    : screen_(screen), drawer_(screen["Root/BarracksInfo"]), badge_(screen["Root/LevelIcon"]) {
    drawer_["BtnMergeAll"].OnClick(Bind(this, &Barracks::MergeAllBagFormation));
    drawer_[kCardRow].Get<CardRow>()->Init(Bind(this, &Barracks::FormationCallBack));
    EventMgr::RegisterEvent(TEventType::FormationToBag, Bind(this, &Barracks::UpdateFormationBag), this);
    EventMgr::RegisterEvent(TEventType::FormationDragUI, Bind(this, &Barracks::UpdateFormationDragUI), this);
    EventMgr::RegisterEvent(TEventType::FormationDragEndUI, Bind(this, &Barracks::UpdateFormationDragEndUI), this);
}

// The handlers were registered with this object as their owner. Without this call, later events
// would reach a destroyed object.
Barracks::~Barracks() { EventMgr::UnregisterEvent(this); }

void Barracks::Open() {
    drawer_.Show();
    EventMgr::FireEvent(TEventType::OpenSyntheseTouch);
    RefreshList();
}

void Barracks::Close() {
    // Otherwise the soldiers, the card and the highlighted tiles of an unfinished drag would stay
    // behind on the board.
    CancelCardDrag();
    drawer_.Hide();
    badge_.Hide();
    EventMgr::FireEvent(TEventType::CloseSynTheseTouch);
}

void Barracks::RefreshList() {
    // Must be set before ShowList, because FormationCallBack reads the army of each cell from this
    // list.
    armies_ = Armies().GetFormationBagValidIds();
    drawer_[kCardRow].Get<CardRow>()->ShowList(static_cast<int>(armies_.size()));
    drawer_["FormationTitle"].SetText(Format("<color=#00ff00ff>{0}</color>/100", armies_.size()));
    drawer_["Empty"].Show(armies_.empty());
}

void Barracks::FormationCallBack(Ref<SceneObject> cell, int index) {
    // The row counts cells from 1, so cell 1 shows armies_[0]. An index outside the list throws.
    const Army& army = armies_.at(index - 1);
    const View card(cell);
    card.Show(army->armyId > 0);
    if (army->armyId <= 0) return;

    ShowBagCard(card, army->armyId);
    card.Get<UIDrag>()->Init(Bind(this, &Barracks::FormationBagDragStart), Bind(this, &Barracks::FormationBagDrag),
                             Bind(this, &Barracks::FormationBagDragEnd), army->armyId);
    // Compares pointers, not army ids, so an older army of the same kind does not light up.
    if (std::ranges::count(justMerged_, army) == 0) return;
    const View light = card["Eff/eff_1"];
    light.Show();
    Qelt::NTimer::CountDown(kMergeEffectSeconds, [light] {
        // The cell may be gone when the two seconds are over, hence the check.
        if (light) light.Hide();
    });
}

void Barracks::UpdateFormationBag(EventArgs& args) {
    // Only an explicit false cancels the drag. True, or an event whose first argument is not a
    // bool, refreshes the list.
    if (args.Holds<bool>(0) && !args.Get<bool>(0))
        CancelCardDrag();
    else
        RefreshList();
}

void Barracks::MergeAllBagFormation() {
    constexpr int kAnyArmy = -1;
    // Unlike the mark on the cards, this check leaves out the formation. A card can therefore
    // carry the mark while this button finds nothing to merge.
    if (!Armies().CheckHasAutoMergeList(kAnyArmy, /*includeFormation=*/false))
        return UITools::PopText(LocalizationMgr::Get("ui_merge_all_toast_none"));
    UITools::ShowMsgBox(LocalizationMgr::Get("ui_merge_all_text"), LocalizationMgr::Get("ui_merge_all_title_confirm"),
                        LocalizationMgr::Get("ui_btn_confirm"), Bind(this, &Barracks::MergeAll));
}

void Barracks::MergeAll() {
    // Another finger may be dragging one of the armies that the next call merges.
    CancelCardDrag();
    // Has to be stored before the refresh, which lights up the cards found in it.
    justMerged_ = Armies().MergeAllBagFormation();
    RefreshList();
    // The exchange empties the list, so later refreshes light nothing, and hands back the old
    // content, which tells whether anything was merged.
    if (!std::exchange(justMerged_, {}).empty()) GameScreen::PlaySound(GameAudioID::compound_succeend);
}

void Barracks::FormationBagDragStart(Ref<SceneObject> cell, const PointerEvent& event) {
    // Only the first pointer can drag. An existing clone means that a card is already following
    // the finger, possibly for an army from the board.
    if (event.pointerId != 0 || cloneObj_) return;
    draggedArmyId_ = cell->GetComponent<UIDrag>()->armyId;
    DragCardTo(event.position, draggedArmyId_);
    TerrainMgr::I().SetAllSameLevelMatrixSelectEff_ByArmyID(draggedArmyId_, true);
}

void Barracks::FormationBagDrag(Ref<SceneObject> /*cell*/, const PointerEvent& event) {
    // The id is 0 if the drag was cancelled midway, for example by a merge. The rest of the
    // gesture is then ignored, and releasing the finger drops nothing.
    if (event.pointerId != 0 || draggedArmyId_ == 0) return;
    if (!IsOverDrawer(event.position)) {
        // The clone is hidden rather than destroyed, so it can be shown again when the finger
        // returns to the drawer. The soldiers are treated the same way below.
        cloneObj_.Hide();
        return DragSoldiersTo(event.position);
    }
    if (draggedSoldiers_) draggedSoldiers_->gameObject->SetActive(false);
    DragCardTo(event.position, draggedArmyId_);
}

void Barracks::FormationBagDragEnd(Ref<SceneObject> /*cell*/, const PointerEvent& event) {
    if (event.pointerId != 0 || draggedArmyId_ == 0) return;
    // Saved first, because CancelCardDrag resets the member. Cleaning up before the check for a
    // lifted finger means that a cancelled touch leaves nothing behind either.
    const int armyId = draggedArmyId_;
    CancelCardDrag();
    if (!IsLifted(event.pointerId)) return;
    const Ref<SceneObject> tile =
        LayerUtils::ObjectAt(*GameInstance::MainCamera(), event.position, LayerUtils::CLICK_TERRAIN_RAY_LAYER);
    // Tiles carry their position id as the object's name: "12" becomes 12. A name that is not a
    // number becomes -1, and DropOn does nothing when an id has no cell.
    if (tile && !IsOverDrawer(event.position)) DropOn(armyId, Strings::ParseNumber<int>(tile->Name()).value_or(-1));
}

void Barracks::DragSoldiersTo(Vector2 finger) {
    // The soldiers are created when the card first leaves the drawer and reused for the rest of
    // the drag.
    const bool isNew = !draggedSoldiers_;
    if (isNew) draggedSoldiers_ = std::make_shared<TBaseArmyFormation>();
    draggedSoldiers_->CreatTemporaryActor(draggedArmyId_, finger, isNew);
    const Camera& camera = *GameInstance::MainCamera();
    SceneObject& army = *draggedSoldiers_->gameObject;
    // A screen point needs a depth to become a world position. Using the army's present distance
    // from the camera keeps that distance while it follows the finger.
    army.SetPosition(camera.ScreenToWorld({finger.x, finger.y, camera.DistanceTo(army.Position())}));
    army.SetActive(true);
    if (isNew) Scheduler::Start(ShowSoldiers(), this);
}

Task Barracks::ShowSoldiers() {
    co_await Wait::NextFrame();
    // The drag may have ended during the frame that was waited for.
    if (!draggedSoldiers_) co_return;
    for (const Ref<TActor>& soldier : draggedSoldiers_->GetMatrixActors()) soldier->VisibleComp().SetVisible(true);
}

void Barracks::DropOn(int armyId, int posId) {
    Game::Data::FormationGameData& armies = Armies();
    const Army cell = armies.GetMatrixByPosId(posId);
    if (!cell) return;
    const bool isTaken = cell->armyId > 0;
    // `BagSynthesisToFormation` plays its own sound.
    if (!isTaken || !armies.BagSynthesisToFormation(armyId, posId)) {
        // An occupied cell is tried as a merge first. If that fails, the two armies are swapped,
        // while an empty cell simply takes the army. When this step fails too, nothing has
        // changed, so the refresh and the tutorial trigger are skipped.
        if (!(isTaken ? armies.BagSwapToFormation(armyId, posId) : armies.BagToFormation(armyId, posId))) return;
        TerrainMgr::I().SetAddEnable(posId, false);
        GameScreen::PlaySound(GameAudioID::drag_to_formation);
    }
    RefreshList();
    Game::Tutorial::TutorialMgr::I().Trigger(Game::Tutorial::TutorStep::STEP_COMPOSE_SOLIDER);
}

void Barracks::CancelCardDrag() {
    // Reads and clears the id in one step, so the highlight is switched off for the same id that
    // switched it on, and is left alone when no card is being dragged.
    if (const int armyId = std::exchange(draggedArmyId_, 0))
        TerrainMgr::I().SetAllSameLevelMatrixSelectEff_ByArmyID(armyId, false);
    draggedSoldiers_ = nullptr;
    DestroyNow(cloneObj_.Object());
}

void Barracks::UpdateFormationDragUI(EventArgs& args) {
    const TBaseArmyFormation& army = *args.Get<Army>(0);
    const Vector2 finger = Input::MousePosition();
    const bool isOverBoard = !IsOverDrawer(finger);
    const Vector2 seenAt = UITools::WordToScenePoint(*screen_["Root"].Get<UiRect>(), army.gameObject->Position()).point;
    ArmyCard::ShowBadge(badge_, *army.cfg);
    badge_->SetLocalPosition({seenAt.x, seenAt.y + kBadgeHeight, 0});
    badge_.Show(isOverBoard);
    EventMgr::FireEvent(TEventType::UIUpdateFormation, {isOverBoard});

    // Over the drawer the army also appears as a card. Over the board only a clone that already
    // exists needs hiding.
    if (!isOverBoard)
        DragCardTo(finger, army.armyId);
    else if (cloneObj_)
        cloneObj_.Hide();
}

void Barracks::DragCardTo(Vector2 finger, int armyId) {
    // The card's content is set only on creation, so armyId has no effect on later calls until
    // CancelCardDrag destroys the clone.
    if (!cloneObj_) {
        cloneObj_ = Templates::Copy(*drawer_[kCardRow].Get<CardRow>()->CellTemplate(), drawer_["CloneIcon"].Object());
        // The copy brings its own UIDrag, which must not react to the finger that it follows.
        cloneObj_.Get<UIDrag>()->SetEnabled(false);
        cloneObj_->SetLocalScale({kDraggedScale, kDraggedScale, 1});
        cloneObj_->SetLocalEulerAngles({0, 0, kDraggedTilt});
        ShowBagCard(cloneObj_, armyId);
    }
    // If the finger cannot be projected onto the canvas, the card stays where it was.
    if (const auto point = screen_.Get<UiRect>()->ScreenToWorld(finger, GameInstance::UICamera()))
        cloneObj_->SetPosition(*point);
    cloneObj_.Show();
}

void Barracks::DoTutorComposeSolider() {
    const auto seenAt = [this](const Army& army) {
        const Vector2 point = UITools::WordToScenePoint(*screen_.Get<UiRect>(), army->gameObject->Position()).point;
        return Vector3{point.x, point.y, 0};
    };
    UITutorialHand::Hide();
    if (!IsOpen()) return;
    std::map<int, Army> firstWithId;
    for (const Army& army : Armies().GetFormation()) {
        if (army->armyId <= 0) continue;
        // emplace inserts nothing when the id is already present and returns the earlier entry.
        // With ids 3, 5, 3 the third army finds the first, and the hand moves from the first to
        // the third. Without a pair the hand stays hidden.
        const auto [first, isNew] = firstWithId.emplace(army->armyId, army);
        if (isNew) continue;
        UITutorialHand::CreateOnLineMove(screen_.Object(), seenAt(first->second), seenAt(army), UILevel::kHandOrder);
        return;
    }
}

}  // namespace UI
