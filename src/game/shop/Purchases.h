#pragma once

#include <cstdint>
#include <string_view>
#include <vector>

#include "game/armies/HeroGameData.h"

/// Everything that the player can buy. `Check` returns why a purchase is refused, or `None`. `Buy` checks again, and
/// then completes the purchase or changes nothing.
///
///     const Draw draw = Purchases::Buy(Pack::Gold);
///     if (!draw) return Purchases::Explain(draw.refusal);
namespace Game::Data::Purchases {

enum class Pack { Gold, Diamond };

enum class Refusal {
    None,
    NotEnoughGold,
    NotEnoughDiamonds,
    /// Board and bag together have fewer free places than the pack has cards.
    NoRoom,
    /// The offer is missing in the tables, or has an invalid price or amount, or no valid card.
    NotOnOffer,
};

struct Draw {
    explicit operator bool() const { return refusal == Refusal::None; }

    Refusal refusal = Refusal::None;
    std::vector<int> armyIds = {};
    /// The board cell of each army, or -1 for the bag.
    std::vector<int> posIds = {};
};

/// The price and the content of a pack.
struct Terms {
    GameCurrencyEnum currency;
    int32_t price;
    int cardCount;
    HeroGameData::CardList list;
    /// The key of the text that asks for confirmation. Its placeholder {0} is the price.
    std::string_view question;
    /// Whether buying this pack advances the cycle of gold packs. See `CycleLength`.
    bool isInCycle;
};

Terms TermsOf(Pack pack);
/// The number of gold packs in a cycle. The last pack of a cycle has three cards, the others have one.
/// `HeroGameData::GoldNumCha` counts the packs bought in the current cycle.
int CycleLength();

/// If both money and room are missing, returns the refusal for the money.
Refusal Check(Pack pack);
/// Charges the price, picks the cards and places their armies.
Draw Buy(Pack pack);

/// Checks whether the player can exchange diamonds for gold. `offerId` is the id of a row in the shop table.
Refusal CheckExchange(int offerId);
Refusal Exchange(int offerId);

/// Shows a toast for `NoRoom` and `NotOnOffer`. Does nothing for missing money, because each screen has its own message
/// box for it.
void Explain(Refusal refusal);

}  // namespace Game::Data::Purchases
