// The functions of `HeroGameData` that draw cards.

#include <algorithm>

#include "base/Strings.h"
#include "foundation/config/rows/CCashCardCfg.h"
#include "foundation/config/rows/CConfigCfg.h"
#include "foundation/config/rows/CFightcardCfg.h"
#include "foundation/config/rows/CGoldCardCfg.h"
#include "game/save/GameData.h"
#include "ui/tools/UITools.h"

namespace Game::Data {
namespace {

constexpr int kDiamondListsRow = 1;

/// Returns the index of the current game level's row in the tables of the gold draw. This is the last row whose `Stage`
/// is not above the level. If there is no such row, returns the index of the table's last row.
size_t LevelRowIndex() {
    const auto& brackets = Cfg::C::CFightcardCfg::RawList();
    const int level = GameData::I().LevelData().CurrGameLevel();
    size_t index = 0;
    while (index + 1 < brackets.size() &&
           !(brackets[index]->Stage() <= level && level < brackets[index + 1]->Stage())) {
        ++index;
    }
    return index;
}

/// Null if the table has no row for the current game level.
template <class Table>
auto LevelRow() {
    const size_t index = LevelRowIndex();
    return index < Table::RawList().size() ? Table::RawList()[index] : nullptr;
}

/// Returns -1, which is neither a weight nor an army id, if the text is not a number.
int NumberIn(const std::string& text) { return Strings::ParseNumber<int>(text).value_or(-1); }

}  // namespace

bool HeroGameData::CardList::HasValidPick() const {
    if (cards.size() < weights.size()) return false;
    bool hasPick = false;
    for (size_t index = 0; index < weights.size(); ++index) {
        const int weight = NumberIn(weights[index]);
        if (weight < 0 || (weight > 0 && !IsPlayersArmy(NumberIn(cards[index])))) return false;
        hasPick |= weight > 0;
    }
    return hasPick;
}

int HeroGameData::CycleLength() {
    const auto row = Cfg::C::CConfigCfg::I(Cfg::G::CConfigCfg::kCycleRow);
    return row ? std::max(row->K1(), 1) : 1;
}

int HeroGameData::GetCurrDrawCost() const {
    const auto row = LevelRow<Cfg::C::CFightcardCfg>();
    return row ? row->Cost() : 0;
}

HeroGameData::CardList HeroGameData::SingleDrawList() const {
    const auto row = LevelRow<Cfg::C::CFightcardCfg>();
    return row ? CardList{row->Card1(), row->Weights1()} : CardList{};
}

// If `CGoldCardCfg` has no row for the current level, returns the cards of the single draw. With an empty list, no card
// could be drawn.
HeroGameData::CardList HeroGameData::ThreeDrawList() const {
    const auto row = LevelRow<Cfg::C::CGoldCardCfg>();
    return row ? CardList{row->Card1(), row->Weights1()} : SingleDrawList();
}

HeroGameData::CardList HeroGameData::DiamondDrawList() const {
    const auto row = Cfg::C::CCashCardCfg::I(kDiamondListsRow);
    if (!row) return {};
    return GoldNumCha < row->NumCha() ? CardList{row->Card1(), row->Weights1()}
                                      : CardList{row->Card2(), row->Weights2()};
}

int HeroGameData::GetRandomSoliderByOne() {
    const std::vector<int> ids = DrawAndRecord(SingleDrawList(), 1, GameCurrencyEnum::CURRENCY_GOLD, GetCurrDrawCost());
    return ids.empty() ? kNoCard : ids.front();
}

std::vector<int> HeroGameData::GetRandomSoliderByThree(bool isSingleDraw) {
    const int costOfEach = isSingleDraw ? GetCurrDrawCost() / kBonusCards : GetCurrDrawCost();
    return DrawAndRecord(ThreeDrawList(), kBonusCards, GameCurrencyEnum::CURRENCY_GOLD, costOfEach);
}

int HeroGameData::GetRandomSoliderByDiamond() {
    const std::vector<int> ids =
        DrawAndRecord(DiamondDrawList(), 1, GameCurrencyEnum::CURRENCY_DIAMOND, kDiamondDrawCost);
    return ids.empty() ? kNoCard : ids.front();
}

std::vector<int> HeroGameData::DrawAndRecord(const CardList& list, int count, GameCurrencyEnum currency,
                                             int costOfEach) {
    if (!list.HasValidPick()) return {};
    const bool isGold = currency == GameCurrencyEnum::CURRENCY_GOLD;
    if (isGold) CountGoldDraw();

    std::vector<int> ids;
    std::vector<cspb::FlushcardRewardData> drawn;
    for (int card = 0; card < count; ++card) {
        ids.push_back(DradCard(list, isGold ? costOfEach : 0, isGold ? 0 : costOfEach));
        drawn.push_back({.ArmyId = ids.back()});
    }
    ServerGameData& record = GameData::I().ServerData();
    record.UpdateFlashcardCost(static_cast<int32_t>(currency), costOfEach);
    record.UpdateFlushcardData(std::move(drawn));
    return ids;
}

void HeroGameData::CountGoldDraw() {
    GoldNumCha = GoldNumCha >= CycleLength() - 1 ? 0 : GoldNumCha + 1;
    GameData::I().ServerData().UpdateFlashcardCount(GoldNumCha);
}

int HeroGameData::DradCard(const CardList& list, int costGold, int costDiamond) {
    if (!list.HasValidPick()) return kNoCard;
    std::vector<int> weights(list.weights.size());
    std::ranges::transform(list.weights, weights.begin(), NumberIn);
    const int id = NumberIn(list.cards.at(UITools::RandomByWeight(weights)));
    GameData::I().CurrencyData().OnSyncCurrencyData(-costGold, -costDiamond);
    UpdateSoliderOwer(id, true);
    return id;
}

}  // namespace Game::Data
