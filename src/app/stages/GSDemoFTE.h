#pragma once

#include "app/stages/AnswerWatch.h"
#include "app/stages/GSBase.h"

/// Loads the battle scene behind the loading bar and starts what play needs.
class GSDemoFTE final : public GSBase<HLNone> {
public:
    static constexpr const char* kBattleScene = "New Battle Scene 02";

    GSDemoFTE() : GSBase(LoadingBar::Yes) {}

    Task Prepare() override;
    /// Waits for its turn at the scene manager, then for its scene, and online for the save record and the server's
    /// time. If any of that fails the player may try again, but while the server keeps silent about a record that the
    /// device has too, he goes on with that.
    void Update() override;

    void InitManager();
    void DeInitManager() {}

private:
    void PrepareAfterSceneLoaded();
    void AwaitServer();
    void GiveUp();

    bool sceneRequested_ = false;
    std::optional<AnswerWatch> serverWatch_;
};
