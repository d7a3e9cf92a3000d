#pragma once

#include "engine/animation/Tween.h"
#include "game/screens/GameScreen.h"
#include "game/screens/bars/UIMainBottom.h"
#include "game/screens/shop/AdvertOffer.h"
#include "game/shop/Purchases.h"

namespace UI {

struct UIShopData : UIData {
    bool isScrollToBottom = false;
};

/// The shop offers two packs of cards, free diamonds, and gold in exchange for diamonds. A message box asks for
/// confirmation before each purchase.
class UIShop final : public GameScreen {
public:
    /// Sets the offsets of the page in its scroll area. Does nothing before the shop has loaded.
    static void PlaceView(Vector2 lowerOffset, Vector2 upperOffset);
    static bool IsNetOK();

    /// Scrolls to the offers of gold and plays an animation that highlights them.
    void ScrollToBottom();
    /// Updates the prices of the packs and the progress towards the next pack with three cards.
    void Refresh() override;

private:
    using Pack = Game::Data::Purchases::Pack;
    using Refusal = Game::Data::Purchases::Refusal;

    std::string assetPath() const override { return "Shop/UIShop"; }
    bool IsShowTopBar() const override { return true; }
    void OnLoad() override;
    void OnShown() override;
    void OnHidden() override { adverts_->StopUpdates(); }

    void LoadPack(const View& stand, Pack pack);
    void LoadExchange(int offerId);
    void OnClickPack(Pack pack);
    void BuyPack(Pack pack);
    void OnClickExchange(int offerId);
    void Exchange(int offerId);
    void Explain(Refusal refusal);

    View page_;
    Vector2 startPosition_;
    Tween scrolling_;
    std::unique_ptr<AdvertOffer> adverts_;
    std::unique_ptr<UIMainBottom> mainBottom;
};

}  // namespace UI
