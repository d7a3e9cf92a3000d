"""The game's pictures as SVG. One unit is one unit of the 720 layout. The light always comes from above."""
