"""The numbers of the game. Start with parameters.py."""
