"""The pictures of the game's screens. Each module's `pictures()` returns its pictures by name."""
