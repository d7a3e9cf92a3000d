#pragma once

#include "foundation/frame/NTimer.h"
#include "game/screens/GameScreen.h"

namespace UI {

class Barracks;
class DrawCardButton;
class SpawnButton;

enum class UILevelSubPanelOpenTypeEnum { OPEN_BATTLE, OPEN_BARRACK };

/// The screen of one level. Before the fight the player draws cards and arranges the board in the barracks; in the
/// fight he calls in soldiers, and may pause and quit. Each showing begins before the fight.
class UILevel final : public GameScreen {
public:
    /// The drawing order of the tutorial's hand on this screen.
    static constexpr int kHandOrder = 1000;

    /// Turns board and camera to the battle's view, or else to the one from above.
    static void SetCameraPos(bool idDefault);

    UILevel();
    ~UILevel() override;

    /// No tap spawns and no charge comes back, until the fight goes on.
    void StopTouchSpawn();
    /// To be called when the winners have cheered, and a victory is booked.
    void GiveWayToSettlement();
    /// One step back: from the barracks to the battle's controls, and from those to the home screen.
    void CheckAndSetCurrOpenState();
    /// Brings the draw button up to date.
    void ShowDrawCard();

private:
    std::string assetPath() const override { return "Level/UILevel"; }
    bool IsShowTopBar() const override { return true; }
    void OnLoad() override;
    void OnShown() override;
    void OnHidden() override;

    void SetData();
    void UpdateSelfSpriteCount();
    void UpdateEnemySpriteCount();
    void OnClickReturn();
    void GoHome();

    void WatchBattlefield();
    void StartFormation();
    void CloseFormation();
    /// Whatever waits for the player before the fight gives way.
    void LeaveControls();

    void StartGameWar();
    void PlayFightMusic();
    void ParseGameWar();
    void GoOnGameWar();
    void QuitGameWar();

    void RegisterTutorial();
    void AskTutorial();
    void DoTutorFightDialogue();
    void DoTutorStartBtn();
    void DoTutorSpwanSolider();
    void DoTutorComposeBtn();
    void DoTutorFinishDialogue();
    void SpeakOfMerge();

    std::unique_ptr<Barracks> barracks_;
    std::unique_ptr<DrawCardButton> drawCard_;
    Ref<SpawnButton> spawn_;
    UILevelSubPanelOpenTypeEnum currOpenType_ = UILevelSubPanelOpenTypeEnum::OPEN_BATTLE;
    std::shared_ptr<Qelt::NTimer::Timer> musicTimer_ = Qelt::NTimer::New();
    std::shared_ptr<Qelt::NTimer::Timer> tutorialTimer_ = Qelt::NTimer::New();
};

}  // namespace UI
