/*
 * Builds one tile for each board cell from a single model and keeps the tiles in a map, keyed by
 * the cell number as text. `SetPalanxObj` looks up the markers of a tile once, and the setters
 * then switch them through `ShowMarker`. The board data decides what a tile shows at rest: after a
 * change to it, `ShowCellsAtRest` brings the markers in line again. The open and close events show
 * and hide the common parent of the tiles and move the camera.
 */
#include "game/board/TerrainMgr.h"

#include "battle/armies/TBaseArmyFormation.h"
#include "battle/scene/GameConfig.h"
#include "battle/units/TActor.h"
#include "core/resources/ResourceMgr.h"
#include "core/scenes/GameInstance.h"
#include "engine/animation/Tween.h"
#include "engine/maths/Curve.h"
#include "engine/scene/Templates.h"
#include "foundation/audio/AudioMgr.h"
#include "game/save/GameData.h"
#include "net/events/EventMgr.h"

using Game::Config::GameConfig;
using Game::Config::GameInstance;
using Game::Data::GameData;

namespace {

// Both event registrations carry this name, so `UnRegisterAll` can remove them with one call.
constexpr const char* kTerrainListener = "TerrainMgr";
constexpr float kCheerSeconds = 1;

Ref<SceneObject> LoadTerrainPiece(const std::string& name) {
    const Ref<SceneObject> piece = Qelt::ResourceMgr::LoadResource<SceneObject>(
        "Assets/vt6/Vt6Demo/ResourceRoot/Prefab/Formation/Terrain/" + name + ".prefab");
    piece->SetParent(GameInstance::TerrainPhanlanxBGRootTran());
    return piece;
}

void SwitchPose(Ref<TBaseArmyFormation> army, SpriteAnimStateEnum from, SpriteAnimStateEnum to) {
    for (const Ref<TActor>& soldier : army->GetMatrixActors()) {
        // Changes only the soldiers that are in the pose `from`. A soldier that has started
        // another animation in the meantime keeps it.
        if (soldier->AnimComp().AnimState() == from) soldier->AnimComp().SetAnimState(to);
    }
}

/// Plays the cheer animation for a second. The army first grows from 70 % to 112 % of its size, then shrinks to 100 %.
void PlayCheer(Ref<TBaseArmyFormation> army) {
    const Curve size{{{0, 0.7f}, {0.2f, 1.12f}, {0.36f, 1}}};
    SwitchPose(army, SpriteAnimStateEnum::ANIM_STAND, SpriteAnimStateEnum::ANIM_SWING);
    const auto resize = [army, size](float share) {
        // The curve is keyed in seconds, so the share of the elapsed time is multiplied by the
        // duration: a share of 0.2 gives 0.2 s and the peak size of 1.12.
        army->gameObject->SetLocalScale(Vector3::One() * size.Evaluate(share * kCheerSeconds));
    };
    // With linear easing the share follows the time evenly, so the curve alone shapes the growth.
    Tween::Start(army, kCheerSeconds, resize).SetEase(Tween::Linear).WhenCompleted([army] {
        SwitchPose(army, SpriteAnimStateEnum::ANIM_SWING, SpriteAnimStateEnum::ANIM_STAND);
    });
}

}  // namespace

void TerrainMgr::Init() {
    RegisterAll();
    // The tiles outlive a closed board, so they are built only while the map is empty.
    if (terrainDic_.empty()) LoadAndSetAllPhalanxBG();
    // The tiles stay hidden until `OpenSyntheseTouch` arrives.
    GameInstance::TerrainPhanlanxBGRootTran()->SetActive(false);
}

void TerrainMgr::RegisterAll() {
    EventMgr::RegisterEvent(TEventType::OpenSyntheseTouch, Bind(this, &TerrainMgr::OnOpenSyntheseTouch),
                            kTerrainListener);
    EventMgr::RegisterEvent(TEventType::CloseSynTheseTouch, Bind(this, &TerrainMgr::OnCloseSyntheseTouch),
                            kTerrainListener);
}

void TerrainMgr::UnRegisterAll() { EventMgr::UnregisterEvent(kTerrainListener); }

void TerrainMgr::LoadAndSetAllPhalanxBG() {
    LoadTerrainPiece("TerrainTray")->SetName("Tray");
    const Ref<SceneObject> model = LoadTerrainPiece("TerrainPhalanxBG");
    const auto& cells = GameData::I().FormationData().GetFormation();
    for (const auto& cell : cells) {
        // The last cell takes the model itself, so no spare tile is left over: three cells need
        // two copies. It must be the last one, because the model is moved and renamed then, and
        // earlier copies should start from the unchanged model.
        const Ref<SceneObject> tile = cell == cells.back() ? model : Templates::Copy(*model, model->Parent());
        SetPalanxObj(tile, cell->centerPosition + heightOffset, std::to_string(cell->posId));
    }
}

void TerrainMgr::SetPalanxObj(Ref<SceneObject> tile, Vector3 position, const std::string& posId) {
    tile->SetLocalPosition(position);
    tile->SetName(posId);
    // The names of the children must match those in the prefab. `emplace` keeps the first tile if
    // a number occurs twice.
    terrainDic_.emplace(posId, TerrainItem{.root = tile,
                                           .add = tile->Find("Add"),
                                           .highlight = tile->Find("HighLight"),
                                           .selectEff = tile->Find("map_compose_loop"),
                                           .moveEff = tile->Find("map_compose_move"),
                                           .comOnceEff = tile->Find("map_compose_once"),
                                           .unLockObj = tile->Find("UnLock"),
                                           .nextUnlockObj = tile->Find("NextUnlock"),
                                           .lockObj = tile->Find("Lock")});
}

const TerrainItem* TerrainMgr::GetPhalanx(const std::string& posId) const {
    const auto found = terrainDic_.find(posId);
    return found == terrainDic_.end() ? nullptr : &found->second;
}

// The pointer to member selects the marker, so all setters share the two checks here: a cell
// without a tile and a tile without this marker are both skipped.
void TerrainMgr::ShowMarker(int posId, Ref<SceneObject> TerrainItem::*marker, bool show) {
    const TerrainItem* tile = GetPhalanx(std::to_string(posId));
    if (tile && tile->*marker) (tile->*marker)->SetActive(show);
}

void TerrainMgr::SetAddEnable(int posId, bool show) { ShowMarker(posId, &TerrainItem::add, show); }

void TerrainMgr::SetHighlightEnable(int posId, bool show) {
    ShowMarker(posId, &TerrainItem::highlight, show);
    SetAllSameLevelMatrixSelectEff(posId, show);
}

void TerrainMgr::SetSelectEffEnable(int posId, bool show) { ShowMarker(posId, &TerrainItem::selectEff, show); }

void TerrainMgr::SetMoveEffEnable(int posId, bool show) { ShowMarker(posId, &TerrainItem::moveEff, show); }

void TerrainMgr::SetComOnveEffEnable(int posId, bool show) { ShowMarker(posId, &TerrainItem::comOnceEff, show); }

void TerrainMgr::CelebrateMerge(int posId) {
    // Leaves before the cell's army is looked up and used, which a number without a tile might not
    // have.
    if (!GetPhalanx(std::to_string(posId))) return;
    // Hiding the effect first makes it start anew, even if it is still shown from an earlier merge
    // on this cell.
    SetComOnveEffEnable(posId, false);
    SetComOnveEffEnable(posId, true);
    PlayCheer(GameData::I().FormationData().GetMatrixByPosId(posId).get());
    AudioMgr::Instance()->PlaySound(GameAudioID::compound_succeend);
}

void TerrainMgr::SetUnLockVisible(int posId, bool unlocked, bool isNextUnlock, int /*nextUnlockLv*/) {
    // The plain lock is for cells that are neither unlocked nor next in line. With `unlocked`
    // false and `isNextUnlock` true, only the marker for the next unlock is shown.
    ShowMarker(posId, &TerrainItem::lockObj, !unlocked && !isNextUnlock);
    ShowMarker(posId, &TerrainItem::unLockObj, unlocked);
    ShowMarker(posId, &TerrainItem::nextUnlockObj, isNextUnlock);
}

void TerrainMgr::SetAllSameLevelMatrixSelectEff(int posId, bool show) {
    const std::vector<int> equals = GameData::I().FormationData().FindSameLevelMatrixByPosId(posId);
    // The list includes the cell itself, so a single entry means that there is no equal army. For
    // {4} nothing changes, while for {4, 7} both cells change.
    if (equals.size() < 2) return;
    for (const int equal : equals) SetSelectEffEnable(equal, show);
}

// Unlike the variant by cell number, this one has no minimum, so a single matching cell is marked
// too.
void TerrainMgr::SetAllSameLevelMatrixSelectEff_ByArmyID(int armyId, bool show) {
    for (const int posId : GameData::I().FormationData().FindSameLevelMatrixByArmyID(armyId)) {
        SetSelectEffEnable(posId, show);
    }
}

void TerrainMgr::ShowCellsAtRest() {
    for (const auto& cell : GameData::I().FormationData().GetFormation()) {
        if (!cell) continue;
        // A locked cell can also have the army id 0, so both conditions are needed to call a cell
        // free.
        SetAddEnable(cell->posId, cell->isUnLock && cell->armyId == 0);
        SetUnLockVisible(cell->posId, cell->isUnLock, cell->isNextUnlock, cell->nextUnlockLevel);
        // These markers are temporary and are hidden whatever the cell's state. A caller that
        // wants one of them shown must show it after this method.
        for (const auto marker :
             {&TerrainItem::highlight, &TerrainItem::selectEff, &TerrainItem::moveEff, &TerrainItem::comOnceEff}) {
            ShowMarker(cell->posId, marker, false);
        }
    }
}

void TerrainMgr::SetDefaultCamera(bool isDefault) {
    SceneObject& camera = *GameInstance::MainCameraTran();
    camera.SetLocalPosition(isDefault ? GameConfig::MAIN_CAMERA_DEFAULT_POS() : GameConfig::MAIN_CAMERA_FORMATION_POS);
    camera.SetLocalEulerAngles(isDefault ? GameConfig::MAIN_CAMERA_DEFAULT_EULER
                                         : GameConfig::MAIN_CAMERA_FORMATION_EULER);
}

void TerrainMgr::OnOpenSyntheseTouch() {
    GameInstance::TerrainPhanlanxBGRootTran()->SetActive(true);
    SetDefaultCamera(false);
}

// Also called when the battle screen closes after a fight. The tiles are then already hidden. The camera must not move,
// because the armies are still visible behind the result screen.
void TerrainMgr::OnCloseSyntheseTouch() {
    SceneObject& tiles = *GameInstance::TerrainPhanlanxBGRootTran();
    // Must be read before the tiles are hidden below, or the camera would never return to the
    // battle view.
    if (tiles.IsActiveItself()) SetDefaultCamera(true);
    tiles.SetActive(false);
}
