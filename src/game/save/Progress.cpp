#include "game/save/Progress.h"

#include <algorithm>
#include <array>

namespace Game::Data {
namespace {

/// An army id is 100000 + 1000 * kind + level.
constexpr int kArmyLevels = 1000;

/// The worth of all armies as a binary number, the highest digit first. An army of level n is worth 2^n. The sum can be
/// too large for an integer, and a `double` would round it.
using Worth = std::array<int, kArmyLevels + 10>;

Worth WorthOfArmies(const cspb::SyncData& record) {
    Worth counts{};
    const auto add = [&](int armyId) {
        if (armyId > 0) ++counts[counts.size() - 1 - armyId % kArmyLevels];
    };
    for (const auto& cell : record.Formation) add(cell.ArmyId);
    for (const auto& slot : record.FormationBag) add(slot.ArmyId);

    for (size_t place = counts.size() - 1; place > 0; --place) {
        counts[place - 1] += counts[place] / 2;
        counts[place] %= 2;
    }
    return counts;
}

}  // namespace

std::strong_ordering CompareProgress(const cspb::SyncData& first, const cspb::SyncData& second) {
    // A new record has level 0, which the game reads as 1.
    const auto levels = std::max(first.CurrentLevel, 1) <=> std::max(second.CurrentLevel, 1);
    return levels != 0 ? levels : WorthOfArmies(first) <=> WorthOfArmies(second);
}

}  // namespace Game::Data
