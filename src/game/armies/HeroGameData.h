#pragma once

#include <array>
#include <memory>
#include <unordered_map>
#include <vector>

#include "game/armies/SameSolider.h"
#include "game/progress/GameCurrencyEnum.h"

namespace Game::Data {

/// The catalogue of the soldiers that a player can own, and the card draws, in which a player buys armies. A draw
/// charges its price, but neither checks whether the player can pay nor places the armies. Screens call `Purchases`,
/// which does both.
class HeroGameData {
public:
    static constexpr int kDiamondDrawCost = 200;
    /// The number of cards in the last gold draw of a cycle. The other gold draws have one card. See `CycleLength`.
    static constexpr int kBonusCards = 3;
    /// Returned if no card can be drawn. Nothing is charged then.
    static constexpr int kNoCard = -1;

    using Kind = std::shared_ptr<SameSolider>;
    using Texts = std::vector<std::string>;

    /// Army ids and their weights, as text from the tables.
    struct CardList {
        /// True if at least one weight is above 0, and `IsPlayersArmy` is true for each card with such a weight. Always
        /// false if a weight is negative, is not a number, or has no card at the same index.
        bool HasValidPick() const;

        Texts cards;
        Texts weights;
    };

    struct KindsByFour {
        /// Up to four kinds. Unused places at the end are null.
        using Row = std::array<Kind, 4>;

        std::vector<Row> hasSoliders;
        std::vector<Row> noneSoliders;
        int hasCount = 0;
        int allCount = 0;
    };
    struct KindsByOwner {
        std::vector<Kind> hasSoliders;
        std::vector<Kind> noneSoliders;
    };

    /// Whether a player can have this army: the army table has this id, and the id does not belong to the idle battle.
    static bool IsPlayersArmy(int id);
    /// Whether the id is in the range of player armies, but the army table has no row for it.
    static bool IsOfUnknownKind(int id);
    /// The number of gold draws in a cycle, at least 1.
    static int CycleLength();

    /// Rebuilds the catalogue with no owned soldiers, and reads `GoldNumCha` from the save record.
    void InitHeroData();
    /// Sets whether the player owns army `id`. The army's kind counts as owned after each call, even if `isOwn` is
    /// false.
    void UpdateSoliderOwer(int id, bool isOwn);
    /// Returns the result of `SortSolidersByOwner` in rows of four.
    KindsByFour SortSolidersByFour() const;
    /// Returns the owned kinds and the other kinds, each in the table's order. Empty before `InitHeroData`.
    KindsByOwner SortSolidersByOwner() const;
    void Dispose();

    // The price and the cards of the next draws.

    int GetCurrDrawCost() const;
    CardList SingleDrawList() const;
    CardList ThreeDrawList() const;
    CardList DiamondDrawList() const;

    int GetRandomSoliderByOne();
    /// Draws three cards. If `isSingleDraw` is true, each card costs a third of a single draw. Otherwise, each card
    /// costs as much as a single draw. Returns an empty list if no card can be drawn.
    std::vector<int> GetRandomSoliderByThree(bool isSingleDraw);
    int GetRandomSoliderByDiamond();
    /// Picks a card by weight, charges the price and marks the army as owned.
    int DradCard(const CardList& list, int costGold, int costDiamond);
    int GetRandomSolider() const { return kNoCard; }

    /// Keyed by army id.
    std::unordered_map<int, Solider> soliderDic;
    /// Keyed by `ArmyType`.
    OrderedMap<int, Kind> soliderTypeDic;
    /// The number of gold draws in the current cycle.
    int GoldNumCha = 0;

private:
    void CountGoldDraw();
    std::vector<int> DrawAndRecord(const CardList& list, int count, GameCurrencyEnum currency, int costOfEach);
};

}  // namespace Game::Data
