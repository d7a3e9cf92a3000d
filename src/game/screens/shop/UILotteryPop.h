#pragma once

#include "foundation/frame/NTimer.h"
#include "game/screens/GameScreen.h"
#include "game/screens/shop/UICardData.h"

namespace UI {

/// Shows the cards of a `UICardData`, and sells the next pack of their kind.
class UILotteryPop final : public GameScreen {
public:
    UILotteryPop() : GameScreen(EPopPanelType::PopUp) {}

    /// Only its confirmation brings the drawn armies in.
    bool HidesOnMask() const override { return false; }

private:
    /// Its buttons answer only while it is `Waiting`.
    enum class Phase { Revealing, Waiting, Leaving };

    std::string assetPath() const override { return "Shop/UILottery"; }
    /// The popup covers the button that opened it before that can be tapped again.
    bool SyncLoad() const override { return true; }
    void OnLoad() override;
    void OnShown() override;
    void OnHidden() override;

    Game::Data::Purchases::Pack PackOnSale() const;
    void Enter(Phase phase);
    void Present(const UICardData& cards);
    void LightOrangeCards();
    void EndRevealing();
    void ShowNextPack();

    void OnClickConfirm();
    void Leave();
    void OnClickMore();
    void GoToShop();

    std::shared_ptr<UICardData> data_;
    DrawCardTypEnum curDrawType_ = DrawCardTypEnum::COIN_SINGLE_DRAW;
    /// The slots of the cards on display.
    std::vector<View> cardList_;
    /// The slots of the displayed cards that are to glow.
    std::vector<View> orangeCards_;
    Phase phase_ = Phase::Waiting;
    /// Ends `Revealing` and `Leaving`.
    std::shared_ptr<Qelt::NTimer::Timer> phaseTimer_ = Qelt::NTimer::New();
};

}  // namespace UI
