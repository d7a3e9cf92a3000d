"""The land of the world map: positions, plants, and the files that contain them."""
