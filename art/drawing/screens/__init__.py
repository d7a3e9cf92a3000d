"""The pictures of the game's screens. The functions `pictures` and `named_sprites` return pictures by name."""
