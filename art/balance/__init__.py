"""The numbers of the game. Open parameters.py first."""
