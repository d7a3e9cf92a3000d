"""Muster's pictures as SVG. One unit is one unit of the 720 layout; all light comes from straight above."""
