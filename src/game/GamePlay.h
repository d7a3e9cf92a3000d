#pragma once

/// The game from one login to the next. Its folders, in the order in which to read them:
///
///   save      the save record, its copies and its repair; `GameData`, the root of the player's state
///   progress  gold, diamonds and level; what a victory pays
///   armies    board and bag with the rules of merging; the catalogue and the draw of cards
///   shop      what can be bought, and whether
///   board     fingers on the board, and its tiles
///   idle      the skirmish behind the home screen, and the gold that time brings
///   tutorial  its steps, dialogue, hand and tip
///
/// The `screens` only call these; no rule lives in a panel. `widgets` are components for their templates, and
/// `developer` has the commands of the GM window.
namespace Game::GamePlay {

/// Builds board, armies, enemy and idle reward from the save record, which must be there, like the battle scene and a
/// clock that is set. Tiles, board controller and idle battle are made at the first call and kept.
void SetUp();

/// Shows the home screen, the first time that it is called after a `SetUp`; false at any other.
bool OpenHomeOnce();

/// To be called before another save record takes the place of the present one. Ends a running fight without reward,
/// closes the game's screens and forgets the player. It writes nothing.
void TearDown();

/// `TearDown`, and an end of what `SetUp` keeps, for when the modules forget who listens to them.
void Dispose();

}  // namespace Game::GamePlay
