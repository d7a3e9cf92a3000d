#pragma once

#include "foundation/frame/OwnedTimer.h"
#include "game/screens/GameScreen.h"

namespace UI {

class Barracks;
class DrawCardButton;
class SpawnButton;

enum class UILevelSubPanelOpenTypeEnum { OPEN_BATTLE, OPEN_BARRACK };

/// The battle screen. Before the fight, the player draws cards, and arranges the armies on the board and in the
/// barracks, a drawer that shows the bag. During the fight, the player spawns soldiers, and can pause or quit. The
/// screen always opens in the state before the fight.
class UILevel final : public GameScreen {
public:
    /// The sorting order of the tutorial's hand on this screen.
    static constexpr int kHandOrder = 1000;

    /// Moves the main camera to its position for the battle view or, if `idDefault` is false, for the view from above.
    /// Also adapts the soldiers on the board to this view. Does not rotate the camera.
    static void SetCameraPos(bool idDefault);

    UILevel();
    ~UILevel() override;

    /// Ignores taps on the battlefield, and stops refilling charges.
    void StopTouchSpawn();
    /// Hides this screen and shows the result of the fight (`UISettlement`). After a victory, call
    /// `Victory::GrantRewards` first.
    void ShowSettlement();
    /// Goes one step back: from the barracks to the battle controls, or from the battle controls to the home screen.
    void CheckAndSetCurrOpenState();
    /// Updates the draw button.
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

    void ShowBattleView();
    void StartFormation();
    void CloseFormation();
    /// Hides the controls that are shown before the fight, and finishes their effects.
    void HideControls();

    void StartGameWar();
    void PlayFightMusic();
    void ParseGameWar();
    void GoOnGameWar();
    void QuitGameWar();

    void RegisterTutorial();
    void TriggerTutorial();
    void DoTutorFightDialogue();
    void DoTutorStartBtn();
    void DoTutorSpwanSolider();
    void DoTutorComposeBtn();
    void DoTutorFinishDialogue();
    void ShowMergeDialogue();

    std::unique_ptr<Barracks> barracks_;
    std::unique_ptr<DrawCardButton> drawCard_;
    Ref<SpawnButton> spawn_;
    UILevelSubPanelOpenTypeEnum currOpenType_ = UILevelSubPanelOpenTypeEnum::OPEN_BATTLE;
    /// Whether the player has seen the notice that there is no room for the army that a victory would win.
    bool isNoRoomShown_ = false;
    OwnedTimer noticeTimer_;
    OwnedTimer musicTimer_;
    OwnedTimer tutorialTimer_;
};

}  // namespace UI
