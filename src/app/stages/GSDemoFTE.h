#pragma once

#include "app/stages/AnswerWatch.h"
#include "app/stages/GSBase.h"
#include "net/link/CappedStopwatch.h"

/// Loads the battle scene, with a loading bar, and then starts the game.
class GSDemoFTE final : public GSBase<HLNone> {
public:
    static constexpr const char* kBattleScene = "New Battle Scene 02";

    GSDemoFTE() : GSBase(LoadingBar::Yes) {}

    Task Prepare() override;
    /// Loads the scene, and then waits for the player's save record and the server's time. After 3 s without the
    /// server's record, uses the device's copy if there is one. If the record or the time does not arrive, opens a
    /// message box whose button restarts the login.
    void Update() override;

    void InitManager();
    void DeInitManager() {}

private:
    static constexpr int64_t kLongestUpdateMilliseconds = 3000;

    void PrepareAfterSceneLoaded();
    void AwaitServer();
    void OnSceneFailed();

    bool sceneRequested_ = false;
    std::optional<AnswerWatch> serverWatch_;
    CappedStopwatch updateTime_;
};
