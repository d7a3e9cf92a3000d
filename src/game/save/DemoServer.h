/*
 * Holds the counters and lists of a save record as plain values, which are replaced together.
 */
#pragma once

#include "protocol/messages/SaveRecord.h"

/// A copy of the main values of a save record.
struct DemoServer {
    // Replaces every field: one that the caller has left out of `values` falls back to its default
    // and does not keep its old value.
    void SyncData(DemoServer values) { *this = std::move(values); }

    int32_t GoldResCount = 0;
    int32_t DiamondResCount = 0;
    int32_t CurrentLevel = 0;
    int32_t FakeWarResCount = 0;
    int32_t FakeWarResEff = 0;
    int32_t FlashcardCount = 0;
    int32_t FlashcardCost = 0;
    int32_t FlashcardCostType = 0;
    std::vector<cspb::FlushcardRewardData> Flushcard = {};
    std::vector<cspb::FormationData> Formation = {};
    std::vector<cspb::FormationBagData> FormationBag = {};
};
