#pragma once

/// Sets up and tears down the game for one player. The subfolders, in reading order:
///
///   save      the save record, its copies and its repair; `GameData`, the root of the player's state
///   progress  gold, diamonds and level; the rewards of a victory
///   armies    board, bag and merge rules; the catalogue of soldiers and the card draw
///   shop      purchases with their prices and checks; the reward for watching an advert
///   board     touches on the board, and its tiles
///   idle      the idle battle on the home screen, and its reward
///   tutorial  steps, dialogue, the pointing hand and the line of advice
///
/// The `screens` call these folders and contain no game rules. `widgets` are components for templates and scenes.
/// `developer` has a window with cheat commands for developers.
namespace Game::GamePlay {

/// Builds board, armies, enemy and idle reward from the save record. Also creates tiles, board controller and idle
/// battle if they do not exist. The save record and the battle scene must be loaded, and `GameClock::IsSet` must be
/// true.
void SetUp();

/// The first call after `SetUp` shows the home screen and returns true. Further calls do nothing and return false.
bool OpenHomeOnce();

/// Whether the level screen or the result of a fight is open. The save record must not be replaced then.
bool IsInBattle();

/// Call this before a login, and when another save record replaces the player's. Cancels a running fight without
/// reward, closes the game's screens and clears the values that were read from the save record. Saves nothing.
void TearDown();

/// Calls `TearDown`, and removes the board controller and the idle battle. Called before the modules are initialized.
void Dispose();

}  // namespace Game::GamePlay
