/*
 * Callers pass positions to Add, and the speed getters recompute their averages from the stored
 * history at each call.
 */
#pragma once

#include <vector>

#include "engine/maths/Vector3.h"

namespace Qelt::Map {

/// The camera's last positions and the average speeds between them.
class CameraStatistics {
public:
    // At least 1, because with a capacity of 0 the first Add would erase from an empty vector.
    explicit CameraStatistics(int itemCountInHistory) : capacity_(std::max(itemCountInHistory, 1)) {}

    void Add(Vector3 position);
    Vector3 lastPosition() const { return history_.empty() ? Vector3() : history_.back().position; }
    float horizontalAverageSpeed() const { return AverageSpeeds().x; }
    float verticalAverageSpeed() const { return AverageSpeeds().y; }

private:
    struct Item {
        Vector3 position;
        double time;
    };

    Vector2 AverageSpeeds() const;

    size_t capacity_;
    std::vector<Item> history_;
};

}  // namespace Qelt::Map
