#pragma once

#include <map>
#include <string>
#include <vector>

#include "protocol/messages/SaveRecord.h"

/// A player's progress, such as `SavedGame{.level = 9, .board = {{2, kPan}, {3, kPan}}}`.
struct SavedGame {
    static constexpr int kTutorialOver = 9;

    cspb::SyncData Record() const;
    /// Stores the record as the device's local copy.
    void Store() const;

    int level = 1;
    int gold = 0;
    int diamonds = 0;
    /// Army ids by cell. If empty, the default board is used.
    std::map<int, int> board = {};
    std::vector<int> bag = {};
    int draws = 0;
    int tutorialStep = kTutorialOver;
};

// Ids of armies with level 1. Add 1 for each further level.
inline constexpr int kPan = 101001;
inline constexpr int kBuckler = 102001;
inline constexpr int kPoker = 103001;

/// The armies on the board of the device's local copy, by cell.
std::map<int, int> StoredBoard();
/// The armies in the bag of the device's local copy, in the bag's order.
std::vector<int> StoredBag();
cspb::SyncData StoredRecord();
