#pragma once

#include "game/armies/SameSolider.h"
#include "game/screens/View.h"
#include "ui/panels/UIPopWinBase.h"

namespace UI {

struct UISoliderInfoPopData : UIData {
    std::shared_ptr<Game::Data::SameSolider> sameSolider;
};

/// The details of one kind of soldier, for one army level at a time. Starts with the lowest level.
class UISoliderInfoPop final : public UIPopWinBase {
private:
    std::string assetPath() const override { return "Hero/UISoldierInfo"; }
    void OnLoad() override;
    void OnShown() override;
    void OnHidden() override { InitData = nullptr; }

    void ShowPortrait(const Cfg::G::CArmyCfg& kind);
    void ShowLevel();
    void Turn(int step);

    View panel_;
    std::vector<Game::Data::ArmyRow> soliderList;
    int levelIndex = 0;
};

}  // namespace UI
