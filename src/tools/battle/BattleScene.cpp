/*
 * Runs a practice battle. `Deploy` and `Again` put the armies in place and end in `AwaitStart`,
 * which resets the controls, the camera and the labels; `Start` then sends both sides to find
 * targets. While `isFighting_` is set, `EachFrame` logs the losses and watches `FightManager`
 * until it stops running, then shows the winner. The armies are kept by `GameLevelMgr`, and the
 * labels and logs read their counts from there.
 */
#include "tools/battle/BattleScene.h"

#include "base/Strings.h"
#include "battle/fight/FightManager.h"
#include "battle/levels/GameLevelMgr.h"
#include "battle/scene/FightingCamController.h"
#include "core/log/D.h"
#include "core/scenes/GameInstance.h"
#include "engine/graphics/Camera.h"
#include "engine/loop/Time.h"
#include "engine/physics/Collisions.h"
#include "engine/platform/Gestures.h"
#include "engine/scene/Layers.h"
#include "engine/ui/controls/Button.h"
#include "engine/ui/graphics/Text.h"
#include "foundation/audio/AudioMgr.h"
#include "foundation/audio/GameAudioID.h"
#include "net/events/EventMgr.h"

using Game::Sprite::Fight::FightManager;

REGISTER_TYPE(BattleScene);

void BattleScene::Describe(Fields& fields) {
    fields.Field("board", &BattleScene::board_);
    fields.Field("enemies", &BattleScene::enemies_);
    fields.Field("level", &BattleScene::level_);
    fields.Field("difficulty", &BattleScene::difficulty_);
    fields.Field("fullRanks", &BattleScene::fullRanks_);
    fields.Field("spawnedArmy", &BattleScene::spawnedArmy_);
}

void BattleScene::FirstFrame() {
    ButtonAt("Start").onClick.Add(Bind(this, &BattleScene::Start));
    ButtonAt("Pause").onClick.Add(Bind(this, &BattleScene::TogglePause));
    ButtonAt("Again").onClick.Add(Bind(this, &BattleScene::Again));
    Gestures::On(Gestures::Kind::SimpleTap).Add(Bind(this, &BattleScene::Spawn));
    // From here on, events can call `ShowCounts` even before `Deploy` has created the armies.
    for (const TEventType recount : {TEventType::UpdateSelfSpriteCount, TEventType::UpdateEnemySpriteCount}) {
        EventMgr::RegisterEvent(recount, Callback<>(Bind(this, &BattleScene::ShowCounts)), this);
    }
    AudioMgr::Instance()->PlayMusic(GameAudioID::music_bg_stage);
    Deploy();
}

// Logs the losses before it checks for the end, so that those of the last frame still appear ahead
// of the verdict. Clearing `isFighting_` makes sure that the verdict is logged once for each
// fight.
void BattleScene::EachFrame() {
    if (!isFighting_) return;
    LogLosses();
    if (FightManager::I().IsRunning()) return;
    isFighting_ = false;
    const std::string verdict = FightManager::IsWin ? "Blue wins" : "Red wins";
    SetLabel("Tally/Title", verdict);
    Qelt::D::Log("Battle over: {0}", verdict);
}

void BattleScene::LogLosses() {
    const GameLevelMgr& sides = GameLevelMgr::I();
    // Rounds down to full tenths: if 9 of 12 soldiers are alive, 10 * 3 / 12 gives 2, which means
    // 20 %. A side without soldiers counts as 0, which also avoids a division by zero.
    const auto tenthsLost = [](int alive, int all) { return all == 0 ? 0 : 10 * (all - alive) / all; };
    // The side with the greater loss decides. If its loss jumps from 1 to 4 tenths within a frame,
    // the loop below logs 20, 30 and 40 %. If the share falls again, nothing is logged until it
    // exceeds `loggedTenths_`.
    const int lost =
        std::max(tenthsLost(sides.playerArmy->AliveSpriteCount(), sides.playerArmy->GetArmyActors().size()),
                 tenthsLost(sides.gameLevel->AliveSpriteCount(), sides.gameLevel->LevelSoliderCount));
    while (loggedTenths_ < lost) Qelt::D::Log("A side has lost {0} %", 10 * ++loggedTenths_);
}

Practice BattleScene::Armies() const {
    Practice armies{.level = level_,
                    .levelText = Strings::Join(enemies_, "\n"),
                    .difficulty = difficulty_,
                    .fullRanks = fullRanks_};
    for (size_t row = 0; row < board_.size(); ++row) {
        for (size_t col = 0; col < board_[row].size(); ++col) {
            // The practice board is flat, with one row after the other: column 2 of row 1 becomes
            // cell `ARMY_CELL_COL_COUNT` + 2. A longer row than that constant allows would run on
            // into the cells of the next row.
            armies.board.at(row * ArmyConfig::ARMY_CELL_COL_COUNT + col) = board_[row][col];
        }
    }
    return armies;
}

void BattleScene::Deploy() {
    GameLevelMgr::I().InitPractice(Armies());
    AwaitStart();
}

// Leaves it to `GameLevelRecovery` to restore the armies, and does not pass on the result of
// `Armies` again as `Deploy` does.
void BattleScene::Again() {
    GameLevelMgr::I().GameLevelRecovery();
    AwaitStart();
}

void BattleScene::AwaitStart() {
    isFighting_ = false;
    // Ends a pause left over from the previous fight, because the time scale would otherwise stay
    // 0.
    SetPaused(false);
    ButtonAt("Start").SetInteractable(true);
    FightingCamController::I()->Init();
    FightingCamController::I()->StartDrag();
    SetLabel("Tally/Title", "against");
    ShowCounts();
    // Comes after the title and the counts are set, so that an override can replace them, as
    // `BattleKindsScene` does with the title.
    WhenArmiesStand();
    Qelt::D::Log("The armies stand: {0} against {1}", GameLevelMgr::I().playerArmy->AliveSpriteCount(),
                 GameLevelMgr::I().gameLevel->AliveSpriteCount());
}

void BattleScene::Start() {
    isFighting_ = true;
    loggedTenths_ = 0;
    SetPaused(false);
    // Prevents a second start during the fight. `AwaitStart` enables the button again.
    ButtonAt("Start").SetInteractable(false);
    FightingCamController::I()->StartFollow();
    FightManager::I().PlayerArmyFindTarget();
    FightManager::I().EnemyArmyFindTarget();
    Qelt::D::Log("Battle begun");
}

// The time scale itself tells whether the battle is paused, so there is no separate flag to keep
// in step.
void BattleScene::TogglePause() { SetPaused(Time::Scale() != 0); }

void BattleScene::SetPaused(bool paused) {
    Time::SetScale(paused ? 0 : 1);
    SetLabel("Buttons/Pause/Text", paused ? "Go on" : "Pause");
}

void BattleScene::Spawn(const Gesture& tap) {
    // Soldiers can join only while the fight runs and is not paused.
    if (!FightManager::I().IsRunning() || Time::Scale() == 0) return;
    const Ray ray = Game::Config::GameInstance::MainCamera()->ScreenRay(tap.position);
    // The mask has a single bit set, the one of the layer "BattleArea", so objects in other layers
    // do not block the ray. A tap beside the battle area adds nothing.
    const std::optional<RayHit> ground =
        Collisions::NearestHit(ray, Maths::kInfinity, 1 << *Layers::NumberOf("BattleArea"));
    if (!ground) return;

    PlayerArmy& army = *GameLevelMgr::I().playerArmy;
    // Sets the place first, because the next call gets only the army's id.
    army.SetSpawnFlag(ground->point, /*show=*/false);
    army.SpwanRuntimeSolider(spawnedArmy_);
    Qelt::D::Log("A soldier joins");
}

void BattleScene::ShowCounts() {
    const GameLevelMgr& sides = GameLevelMgr::I();
    if (!sides.playerArmy || !sides.gameLevel) return;
    SetLabel("Tally/Blue", std::to_string(sides.playerArmy->AliveSpriteCount()));
    SetLabel("Tally/Red", std::to_string(sides.gameLevel->AliveSpriteCount()));
}

void BattleScene::SetLabel(std::string_view path, const std::string& text) const {
    Owner().Find(path)->GetComponent<Text>()->SetText(text);
}

// `name` must be an object below "Buttons" that has a `Button`, because the result is a reference
// and cannot be null.
Button& BattleScene::ButtonAt(std::string_view name) const {
    return *Owner().Find("Buttons")->Find(name)->GetComponent<Button>();
}
