"""The land of the world map: where things are, what grows there, and the files that tell it."""
