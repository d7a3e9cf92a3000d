#pragma once

#include <array>
#include <memory>
#include <unordered_map>
#include <vector>

#include "game/armies/SameSolider.h"
#include "game/progress/GameCurrencyEnum.h"

namespace Game::Data {

/// The catalogue of all soldiers, and the draw of cards. The draws here neither test the price nor place what they
/// pick: screens buy through `Purchases`.
class HeroGameData {
public:
    static constexpr int kDiamondDrawCost = 200;
    /// What the gold draw that completes a cycle gives.
    static constexpr int kBonusCards = 3;
    /// What a draw gives when its list has no valid pick. It has then neither charged nor counted.
    static constexpr int kNoCard = -1;

    using Kind = std::shared_ptr<SameSolider>;
    using Texts = std::vector<std::string>;

    /// Army ids and their weights, as the tables hold them.
    struct CardList {
        /// Whether the weights add up to something, and every card that may come is a soldier of the catalogue.
        bool HasValidPick() const;

        Texts cards;
        Texts weights;
    };

    struct KindsByFour {
        /// The last one of each list may end with empty places.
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

    /// Whether the id is an army that a player can have: a row of the table, but none of the idle battle's.
    static bool IsPlayersArmy(int id);
    /// Whether the id may be an army of the player's all the same, but the table has no row for it.
    static bool IsOfUnknownKind(int id);
    /// Gold draws in a cycle; at least 1.
    static int CycleLength();

    /// Builds the catalogue anew, with nothing owned, and reads the counter from the save record.
    void InitHeroData();
    /// The id's kind counts as owned from now on, whatever the flag says of the id.
    void UpdateSoliderOwer(int id, bool isOwn);
    /// In the table's order; empty before the catalogue is built.
    KindsByFour SortSolidersByFour() const;
    /// In the table's order; empty before the catalogue is built.
    KindsByOwner SortSolidersByOwner() const;
    void Dispose();

    // What the draws would charge and pick from now. A list is empty where the tables have none.
    int GetCurrDrawCost() const;
    CardList SingleDrawList() const;
    CardList ThreeDrawList() const;
    CardList DiamondDrawList() const;

    int GetRandomSoliderByOne();
    /// With `isSingleDraw` each card costs a third of one draw. Empty without a valid pick.
    std::vector<int> GetRandomSoliderByThree(bool isSingleDraw);
    int GetRandomSoliderByDiamond();
    /// Picks by weight, charges, and marks the army as owned.
    int DradCard(const CardList& list, int costGold, int costDiamond);
    int GetRandomSolider() const { return kNoCard; }

    /// By army id.
    std::unordered_map<int, Solider> soliderDic;
    /// By `ArmyType`.
    OrderedMap<int, Kind> soliderTypeDic;
    /// Gold draws since the last one that gave three cards.
    int GoldNumCha = 0;

private:
    void CountGoldDraw();
    std::vector<int> DrawAndRecord(const CardList& list, int count, GameCurrencyEnum currency, int costOfEach);
};

}  // namespace Game::Data
