/*
 * Turns the gestures of the first finger into moves on the board. `OnClickDown` stores the cell of
 * the lifted army in `picked_`, and the drag handlers do nothing while it is null. A touch without
 * a drag ends in `OnClickUp`, a drag in `OnDragEnd`. `OnDragEnd` first puts the army back in its
 * own cell, and only then lets `DropAt` change the board data, so a refused or cancelled drop
 * needs no undoing.
 */
#include "game/board/SynthesisController.h"

#include "base/Strings.h"
#include "battle/armies/TBaseArmyFormation.h"
#include "battle/scene/LayerUtils.h"
#include "core/localization/LocalizationMgr.h"
#include "core/scenes/GameInstance.h"
#include "engine/platform/Gestures.h"
#include "engine/platform/Input.h"
#include "engine/ui/pointer/UiHits.h"
#include "foundation/audio/AudioMgr.h"
#include "game/board/TerrainMgr.h"
#include "game/save/GameData.h"
#include "game/tutorial/TutorialMgr.h"
#include "game/tutorial/UITutorialHand.h"
#include "net/events/EventMgr.h"
#include "ui/tools/UITools.h"

using Game::Config::GameInstance;
using Game::Data::FormationGameData;
using Game::Tutorial::TutorialMgr;
using Game::Tutorial::TutorStep;

namespace {

constexpr float kLiftHeight = 0.8f;
constexpr int kBarracksMask = 1 << LayerUtils::LAYER_UI;
/// The layer for a dragged army. The rays that find the cell under the finger ignore this layer.
constexpr int kDraggedLayer = 0;

FormationGameData& Board() { return Game::Data::GameData::I().FormationData(); }

// Keeps x and z but replaces the height, so (2, 5, 3) becomes (2, 0.8, 3).
void LiftTo(SceneObject& army, Vector3 place) { army.SetLocalPosition({place.x, kLiftHeight, place.z}); }

}  // namespace

SynthesisController::SynthesisController() {
    Listen(TEventType::OnClickDown, &SynthesisController::OnClickDown);
    Listen(TEventType::OnClickUp, &SynthesisController::OnClickUp);
    Listen(TEventType::OnDragStart, &SynthesisController::OnDragStart);
    Listen(TEventType::OnDrag, &SynthesisController::OnDrag);
    Listen(TEventType::OnDragEnd, &SynthesisController::OnDragEnd);
    EventMgr::RegisterEvent(TEventType::OpenSyntheseTouch, Bind(this, &SynthesisController::OnOpenSyntheseTouch), this);
    EventMgr::RegisterEvent(TEventType::CloseSynTheseTouch, Bind(this, &SynthesisController::OnCloseSynTheseTouch),
                            this);
    EventMgr::RegisterEvent(TEventType::UIUpdateFormation, Bind(this, &SynthesisController::OnUpdataUIToForm), this);
}

void SynthesisController::Listen(TEventType event, void (SynthesisController::*handler)(const Gesture&)) {
    // `IsCanTouch` is tested for each event, so opening and closing the board only flips the flag
    // and the handlers stay registered. The test of the finger comes before the handler, so a
    // second finger cannot disturb a drag.
    const Callback<EventArgs&> forFirstFinger = [self = Ref(this), handler](EventArgs& args) {
        const Gesture& gesture = args.Get<Gesture>(0);
        if (self && self->IsCanTouch && gesture.fingerIndex == 0) (*self.*handler)(gesture);
    };
    EventMgr::RegisterEvent(event, forFirstFinger, this);
}

void SynthesisController::Dispose() {
    // The handlers go first, so that no later gesture can lift an army after `Reset` has put the
    // current one back.
    EventMgr::UnregisterEvent(this);
    Reset();
}

Ref<SceneObject> SynthesisController::PickObject(Vector2 point, int layerMask) {
    return LayerUtils::ObjectAt(*GameInstance::MainCamera(), point, layerMask);
}

SynthesisController::Cell SynthesisController::PickFormation(Ref<SceneObject> object) {
    // Relies on `TerrainMgr::SetPalanxObj`, which names each tile after its cell. A tile named
    // "12" leads to cell 12, and a name that is not a number is looked up as -1.
    return object ? Board().GetMatrixByPosId(Strings::ParseNumber<int>(object->Name()).value_or(-1)) : nullptr;
}

Ref<SceneObject> SynthesisController::ClickObject() { return UiHits::FrontMost(Input::MousePosition()).object; }

void SynthesisController::OnCloseSynTheseTouch() {
    IsCanTouch = false;
    // `Reset` clears `picked_`, so the cell is kept here for the steps after it.
    const Cell lifted = picked_;
    Reset();
    if (!lifted) return;
    // Let these soldiers move again, because `Reset` has disabled their movement.
    lifted->ResetCollision(true);
    EventMgr::FireEvent(TEventType::FormationToBag, {false});
}

void SynthesisController::OnUpdataUIToForm(EventArgs& args) {
    if (!picked_) return;
    const bool isOverBoard = args.Get<bool>(0);
    // Hides the army on the board while the finger is elsewhere. `PutBack` activates it again, so
    // a drag that ends while it is hidden does not leave it invisible.
    picked_->gameObject->SetActive(isOverBoard);
    if (isOverBoard) picked_->FaceNorth();
}

void SynthesisController::OnClickDown(const Gesture& gesture) {
    // Clears the flag of the previous touch. Otherwise, after one drag, `OnClickUp` would return
    // early for a simple tap and leave the army lifted.
    isDragSucceed_ = false;
    // A touch on the marker of a cell that is unlocked next only shows the required level and
    // lifts nothing.
    if (CheckNextUnlock(gesture.position)) return;
    picked_ = PickFormation(PickObject(gesture.position, LayerUtils::CLICK_FORMATION_RAY_LAYER));
    if (!picked_) return;
    LiftTo(*picked_->gameObject, picked_->gameObject->LocalPosition());
    TerrainMgr::I().SetHighlightEnable(picked_->posId, true);
    EventMgr::FireEvent(TEventType::FormationDragUI, {picked_});
    UI::UITutorialHand::Hide();
}

bool SynthesisController::CheckNextUnlock(Vector2 point) {
    const Ref<SceneObject> marker = PickObject(point, LayerUtils::CLICK_NEXTUNLOCK_RAY_LAYER);
    // The ray hits the marker, but the cell number is the name of the tile, which is the marker's
    // parent.
    const Cell cell = marker ? PickFormation(marker->Parent()) : nullptr;
    if (!cell) return false;
    UITools::PopText(Qelt::Localization::LocalizationMgr::Format("ui_soldier_unlock_level", cell->nextUnlockLevel));
    return true;
}

void SynthesisController::OnClickUp(const Gesture& /*gesture*/) {
    // After a drag, `OnDragEnd` finishes the move. A `Reset` here would clear `picked_`, and if
    // this event came first, `OnDragEnd` would have no army to drop.
    if (isDragSucceed_) return;
    Reset();
    TutorialMgr::I().Trigger(TutorStep::STEP_COMPOSE_SOLIDER);
}

// Drags the army that the touch lifted, not the army under the finger, because a fast finger may already be over
// another cell.
void SynthesisController::OnDragStart(const Gesture& /*gesture*/) {
    if (!picked_) return;
    isDragSucceed_ = true;
    picked_->ResetCollision(false);
    picked_->gameObject->SetLayer(kDraggedLayer);
    EventMgr::FireEvent(TEventType::FormationDragEndUI);
}

void SynthesisController::OnDrag(const Gesture& gesture) {
    if (!picked_) return;
    const Camera& camera = *GameInstance::MainCamera();
    SceneObject& army = *picked_->gameObject;
    // Uses the army's current distance from the camera as the depth of the screen point, so the
    // army stays under the finger in the view. `LiftTo` then takes only x and z from the result.
    LiftTo(army, camera.ScreenToWorld({gesture.position.x, gesture.position.y, camera.DistanceTo(army.Position())}));
    // Marks the army's own cell as free while the army is away. `PutBack` corrects this through
    // `ShowCellsAtRest`, because the cell still holds the army in the board data.
    TerrainMgr::I().SetAddEnable(picked_->posId, true);
    EventMgr::FireEvent(TEventType::FormationDragUI, {picked_});
}

void SynthesisController::OnDragEnd(const Gesture& gesture) {
    // `PutBack` clears `picked_`, but `DropAt` still needs the cell.
    const Cell army = picked_;
    if (!army) return;
    PutBack();
    EventMgr::FireEvent(TEventType::FormationToBag, {false});
    if (!gesture.cancelled) DropAt(army, gesture.position);
    EventMgr::FireEvent(TEventType::FormationDragEndUI);
    TutorialMgr::I().Trigger(TutorStep::STEP_COMPOSE_SOLIDER);
}

// Searches for the tile, not for the army, because an empty cell has no army that the ray could hit.
void SynthesisController::DropAt(const Cell& army, Vector2 point) {
    // The barracks panel is tested first, so it wins over a tile that lies behind it on the
    // screen.
    if (LayerUtils::ObjectAt(*GameInstance::UICamera(), point, kBarracksMask)) return DropIntoBag(army);
    const Cell target = PickFormation(PickObject(point, LayerUtils::CLICK_TERRAIN_RAY_LAYER));
    // No tile under the finger. The army is already back in its cell, so nothing is left to do.
    if (!target) return;
    // The first test keeps an army dropped on its own cell from merging with itself, as its id
    // equals its own. With different cells, ids 12 and 12 try to merge, while 12 and 13 swap. A
    // free cell has the id 0, so a move there is also a swap.
    if (target != army && target->armyId == army->armyId) return Synthesis(army, target);
    Swap(army, target);
}

void SynthesisController::DropIntoBag(const Cell& army) {
    if (!Board().FormationToBag(army->posId)) return;
    TerrainMgr::I().ShowCellsAtRest();
    EventMgr::FireEvent(TEventType::FormationToBag, {true});
    AudioMgr::Instance()->PlaySound(GameAudioID::drag_to_bag);
}

void SynthesisController::Synthesis(const Cell& army, const Cell& target) {
    if (!FormationGameData::CheckCanMerge(army)) {
        // At the highest level there is nothing to unlock, so no message appears. In both cases
        // the armies swap instead.
        if (FormationGameData::HasNextLevel(*army)) FormationGameData::ShowMergeLock(*army);
        return Swap(army, target);
    }
    if (!Board().SynthesisMatrix(army->posId, target->posId)) return;
    // Must come before `CelebrateMerge`, because it hides the merge effect on all cells and would
    // cut off the one just started.
    TerrainMgr::I().ShowCellsAtRest();
    TerrainMgr::I().CelebrateMerge(target->posId);
    EventMgr::FireEvent(TEventType::FormationToBag, {true});
    TutorialMgr::I().FinishStep(TutorStep::STEP_COMPOSE_SOLIDER);
    TutorialMgr::I().Trigger(TutorStep::STEP_FINISH_DIALOGUE);
}

void SynthesisController::Swap(const Cell& army, const Cell& target) {
    if (!Board().ExchangeMatrixByPosId(army->posId, target->posId)) return;
    TerrainMgr::I().ShowCellsAtRest();
    AudioMgr::Instance()->PlaySound(GameAudioID::drag_to_formation);
}

void SynthesisController::PutBack() {
    // Clears `picked_` before anything else, so a repeated call, or one with no army lifted,
    // returns at the next line.
    const Cell army = std::exchange(picked_, nullptr);
    if (!army) return;
    // Undoes what `OnDragStart` did to the layer. On another layer, the next touch might not find
    // the army.
    army->gameObject->SetLayer(LayerUtils::LAYER_FORMATION);
    army->gameObject->SetActive(true);
    army->ResetCollision(false);
    // Lets the army take its place again from its cell number, which the drag never changed.
    army->UpdateSoliders(army->posId);
    TerrainMgr::I().ShowCellsAtRest();
}

void SynthesisController::Reset() {
    PutBack();
    // Sent even if no army was lifted, so the panel can end its drag display in any case.
    EventMgr::FireEvent(TEventType::FormationDragEndUI);
}
