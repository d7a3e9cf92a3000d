#include "engine/graphics/pipeline/ListDifferences.h"

#include <algorithm>
#include <iterator>
#include <numeric>
#include <ranges>

namespace {

/// The index of an entry in the old list, and the index of an equal entry in the new list.
struct Pair {
    size_t before;
    size_t now;
    /// Set by `LongestSeries`.
    const Pair* previous = nullptr;
};

/// The indices from `first` on, sorted by the entries' values.
std::vector<size_t> SortedPlaces(std::span<const size_t> list, size_t first) {
    std::vector<size_t> places(list.size() - first);
    std::iota(places.begin(), places.end(), first);
    std::ranges::sort(places, {}, [&](size_t place) { return std::pair(list[place], place); });
    return places;
}

/// Returns pairs of equal entries, sorted by `now`. If a value is repeated, its first entries in both lists are a pair,
/// then its second entries, and so on.
std::vector<Pair> EqualEntries(std::span<const size_t> before, std::span<const size_t> now, size_t first) {
    const std::vector<size_t> allBefore = SortedPlaces(before, first);
    const std::vector<size_t> allNow = SortedPlaces(now, first);
    std::vector<Pair> pairs;
    for (auto a = allBefore.begin(), b = allNow.begin(); a != allBefore.end() && b != allNow.end();) {
        const auto order = before[*a] <=> now[*b];
        if (order == 0) pairs.push_back({*a, *b});
        if (order <= 0) ++a;
        if (order >= 0) ++b;
    }
    std::ranges::sort(pairs, {}, &Pair::now);
    return pairs;
}

/// Returns the last pair of the longest series of pairs in which both indices rise, or null if `pairs` is empty. The
/// other pairs of the series are linked by `previous`.
const Pair* LongestSeries(std::span<Pair> pairs) {
    // Element n is the last pair of a series of n + 1 pairs. If there are several such series, the element is the last
    // pair with the lowest `before`. The series with this pair is the easiest to extend.
    std::vector<const Pair*> lastOfSeries;
    for (Pair& pair : pairs) {
        const auto place = std::ranges::lower_bound(lastOfSeries, pair.before, {}, &Pair::before);
        if (place != lastOfSeries.begin()) pair.previous = *std::prev(place);
        if (place == lastOfSeries.end()) {
            lastOfSeries.push_back(&pair);
        } else {
            *place = &pair;
        }
    }
    return lastOfSeries.empty() ? nullptr : lastOfSeries.back();
}

}  // namespace

ListDifferences ListDifferences::Between(std::span<const size_t> before, std::span<const size_t> now) {
    const size_t firstChange = std::ranges::mismatch(before, now).in1 - before.begin();
    std::vector<Pair> pairs = EqualEntries(before, now, firstChange);
    std::vector<Pair> series;
    for (const Pair* pair = LongestSeries(pairs); pair; pair = pair->previous) series.push_back(*pair);
    std::ranges::reverse(series);

    ListDifferences differences;
    std::ranges::set_difference(std::views::iota(firstChange, before.size()),
                                series | std::views::transform(&Pair::before), std::back_inserter(differences.before));
    std::ranges::set_difference(std::views::iota(firstChange, now.size()), series | std::views::transform(&Pair::now),
                                std::back_inserter(differences.now));
    return differences;
}
