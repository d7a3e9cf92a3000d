#pragma once

#include <cstdint>
#include <string_view>
#include <vector>

#include "game/armies/HeroGameData.h"

/// What the player can buy. `Check` tells whether he may, and touches nothing; `Buy` asks it once more, and then does
/// all of the purchase or none of it.
///
///     const Draw draw = Purchases::Buy(Pack::Gold);
///     if (!draw) return Purchases::Explain(draw.refusal);
namespace Game::Data::Purchases {

enum class Pack { Gold, Diamond };

enum class Refusal {
    None,
    NotEnoughGold,
    NotEnoughDiamonds,
    /// Board and bag have fewer free places than the pack has cards.
    NoRoom,
    /// The tables hold no such offer, or no card that could be picked.
    NotOnOffer,
};

struct Draw {
    explicit operator bool() const { return refusal == Refusal::None; }

    Refusal refusal = Refusal::None;
    std::vector<int> armyIds = {};
    /// For each army the board's cell on which it stands now, or -1 for the bag.
    std::vector<int> posIds = {};
};

/// What the player gets for what.
struct Terms {
    GameCurrencyEnum currency;
    int32_t price;
    int cardCount;
    HeroGameData::CardList list;
    /// The text that asks whether to buy, with the price as its argument.
    std::string_view question;
    /// Whether the pack counts in the cycle, whose last pack has more cards.
    bool isInCycle;
};

Terms TermsOf(Pack pack);
/// Packs in a cycle; `HeroGameData::GoldNumCha` counts them.
int CycleLength();

/// Missing money is named before missing room.
Refusal Check(Pack pack);
/// Charges, picks the cards and places their armies.
Draw Buy(Pack pack);

/// What keeps the player from buying the gold that a row of the shop's table offers for diamonds.
Refusal CheckExchange(int offerId);
/// Buys the gold that a row of the shop's table offers for diamonds.
Refusal Exchange(int offerId);

/// The toast for `NoRoom` and `NotOnOffer`. For missing money each screen has a box of its own.
void Explain(Refusal refusal);

}  // namespace Game::Data::Purchases
