#pragma once

#include "foundation/frame/OwnedTimer.h"
#include "game/screens/GameScreen.h"
#include "game/screens/shop/UICardData.h"

namespace UI {

/// Shows the cards of a `UICardData`, and can offer another pack of the same kind.
class UILotteryPop final : public GameScreen {
public:
    UILotteryPop() : GameScreen(EPopPanelType::PopUp) {}

    /// The confirm button calls `confirmCallBack`, which shows the new armies. So a tap beside the popup must not close
    /// the popup.
    bool HidesOnMask() const override { return false; }

private:
    /// The buttons work only in the phase `Waiting`.
    enum class Phase { Revealing, Waiting, Closing };

    std::string assetPath() const override { return "Shop/UILottery"; }
    bool SyncLoad() const override { return true; }
    void OnLoad() override;
    void OnShown() override;
    void OnHidden() override;

    Game::Data::Purchases::Pack PackOnSale() const;
    void SetPhase(Phase phase);
    void ShowCards(const UICardData& cards);
    void LightOrangeCards();
    void EndRevealing();
    void ShowNextPack();

    void OnClickConfirm();
    void Finish();
    void OnClickMore();
    void GoToShop();

    std::shared_ptr<UICardData> data_;
    DrawCardTypEnum curDrawType_ = DrawCardTypEnum::COIN_SINGLE_DRAW;
    std::vector<View> cardList_;
    std::vector<View> orangeCards_;
    Phase phase_ = Phase::Waiting;
    /// Ends the phases `Revealing` and `Closing`.
    OwnedTimer phaseTimer_;
};

}  // namespace UI
