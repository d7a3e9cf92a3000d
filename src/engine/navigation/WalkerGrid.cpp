#include "engine/navigation/WalkerGrid.h"

#include <numeric>

void WalkerGrid::Fill(std::span<const Walker> walkers, float gap) {
    squareSize_ = gap;
    for (const Walker& walker : walkers) squareSize_ = std::max(squareSize_, 2 * walker.radius + gap);

    squares_.clear();
    starts_.assign(kSide * kSide + 1, 0);
    for (const Walker& walker : walkers) {
        squares_.push_back(LineOf(walker.position.y) * kSide + LineOf(walker.position.x));
        ++starts_[squares_.back()];
    }
    // A counting sort. After the summation, `starts_` contains the end of each square's range in `members_`. The loop
    // below fills each range from its end to its start. Afterwards, `starts_` contains the starts.
    std::partial_sum(starts_.begin(), starts_.end(), starts_.begin());
    members_.resize(walkers.size());
    found_.resize(walkers.size() + 1);
    for (int index = static_cast<int>(walkers.size()) - 1; index >= 0; --index)
        members_[--starts_[squares_[index]]] = {walkers[index].position, walkers[index].radius + gap, index};
}

std::span<const int> WalkerGrid::NeighboursOf(const Walker& walker, int index) {
    size_t count = 0;
    const auto search = [&](int firstSquare, int endSquare) {
        for (int place = starts_[firstSquare], end = starts_[endSquare]; place < end; ++place) {
            const Member& member = members_[place];
            const float reach = member.reach + walker.radius;
            // Avoids a branch, which the processor would often mispredict.
            found_[count] = member.index;
            count += ((member.position - walker.position).SquaredLength() < reach * reach) & (member.index != index);
        }
    };
    const int column = squares_[index] % kSide;
    for (const int rowStep : {-1, 0, 1}) {
        const int row = ((squares_[index] / kSide + rowStep) & (kSide - 1)) * kSide;
        search(row + std::max(column - 1, 0), row + std::min(column + 2, kSide));
        if (column == 0) search(row + kSide - 1, row + kSide);
        if (column == kSide - 1) search(row, row + 1);
    }
    return std::span(found_).first(count);
}
