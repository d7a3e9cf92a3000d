#pragma once

#include <string>

#include "app/stages/GSBase.h"

/// Loads the battle scene behind the loading bar and starts what play needs.
class GSDemoFTE final : public GSBase<HLNone> {
public:
    static constexpr const char* kBattleScene = "New Battle Scene 02";

    GSDemoFTE() : GSBase(LoadingBar::Yes) {}

    Task Prepare() override;
    Task Exit() override;

    void InitManager();
    void DeInitManager() {}

private:
    void PrepareAfterSceneLoaded();
};
