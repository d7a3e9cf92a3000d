#pragma once

/// The game's screens. They show what `GameData` holds and pass on what the player wants; no rule lives here.
///
///   home    the way of ten levels, the idle battle with its chest, and the popup that collects its gold
///   level   before, in and after a fight: barracks, draw button, spawn button, settlement
///   shop    packs, gold and free gems; the popup that shows drawn cards
///   heroes  the collection, and all about one soldier
///   bars    the currency bar and the tab bar, which the others share
///
/// Their templates are in `Assets/Vt6/Vt6Demo/ResourceRoot/UI/Prefab`, and a `View` is the way into one.
namespace UI::Screens {

/// Lets the common panels reach the screens.
void Connect();

/// Hides every screen and what is open over it.
void HideAll();

}  // namespace UI::Screens
