"""The pictures of the game's screens. Each module's `pictures()` gives its own by name."""
