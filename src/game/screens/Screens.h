#pragma once

/// The game's screens. They show the state of `GameData` and pass the player's actions on.
///
///   home    the page of ten levels, the idle battle, and the chest and popup of the idle reward
///   level   before, during and after a fight: the player's bag, draw button, spawn button, result screen
///   shop    packs, gold and free gems; the popup that shows drawn cards
///   heroes  the collection of soldiers, and the details of one soldier
///   bars    the currency bar and the tab bar, used by the other screens
///
/// The templates are in `Assets/Vt6/Vt6Demo/ResourceRoot/UI/Prefab`. Screens access their objects through `View`.
namespace UI::Screens {

/// Fills `GameHooks`, through which the common panels call the screens.
void Connect();

/// Hides all screens, and the popups and settings above them.
void HideAll();

}  // namespace UI::Screens
