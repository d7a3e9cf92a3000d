#pragma once

#include "game/armies/HeroGameData.h"
#include "game/screens/GameScreen.h"
#include "game/screens/bars/UIMainBottom.h"

namespace UI {

/// The collection of soldiers: a card for each kind, first the owned kinds and then the missing ones.
class UIHero final : public GameScreen {
private:
    using Catalogue = Game::Data::HeroGameData;

    std::string assetPath() const override { return "Hero/UIHero"; }
    bool SyncLoad() const override { return true; }
    bool IsShowTopBar() const override { return true; }
    void OnLoad() override;
    void OnShown() override;
    void OnHidden() override;

    void FillRow(Ref<SceneObject> row, int section, int rowNumber);
    void OpenShop();

    Catalogue::KindsByFour kinds_;
    std::unique_ptr<UIMainBottom> mainBottom;
};

}  // namespace UI
