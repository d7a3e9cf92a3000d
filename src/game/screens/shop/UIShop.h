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

/// The shop: two packs of cards, free diamonds, and gold for diamonds. A box asks before anything is paid.
class UIShop final : public GameScreen {
public:
    /// Gives the page these offsets in its scroll area; nothing before the shop has loaded.
    static void PlaceView(Vector2 lowerOffset, Vector2 upperOffset);
    static bool IsNetOK();

    /// Brings the offers of gold as far up as the page goes, and lets them nod.
    void ScrollToBottom();
    /// The packs' prices and their cycle.
    void Refresh() override;

private:
    using Pack = Game::Data::Purchases::Pack;
    using Refusal = Game::Data::Purchases::Refusal;

    std::string assetPath() const override { return "Shop/UIShop"; }
    bool IsShowTopBar() const override { return true; }
    void OnLoad() override;
    void OnShown() override;
    void OnHidden() override { adverts_->Rest(); }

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
