#pragma once

/// The simulated player's operations on armies, which use the rules of the game.
namespace Barracks {

/// Merges all pairs that can be merged, on the board, in the bag and between them.
void MergeAll();
/// Fills the open cells with the strongest armies, without regard to their order.
void FieldTheStrongest();

/// Counts the armies on the board and in the bag.
int ArmyCount();
int BestArmyLevel();

}  // namespace Barracks
