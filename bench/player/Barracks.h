#pragma once

/// What the simulated player does with his armies, through the game's own rules.
namespace Barracks {

/// Merges every pair that may, on the board, in the bag and between the two.
void MergeAll();
/// Fills the open cells with the strongest armies, wherever a cell happens to be: he has no eye for a formation.
void FieldTheStrongest();

/// On the board and in the bag.
int ArmyCount();
int BestArmyLevel();

}  // namespace Barracks
