#!/usr/bin/python3
"""Synthesises the game's sounds and writes them to the content. Run this by hand; it needs python3-numpy and
vorbis-tools."""
import catalogue
from mastering import master

if __name__ == "__main__":
    for sound, file in catalogue.chosen_on_command_line(__doc__):
        catalogue.encode(master(sound.mix(), sound.loops, sound.loudness), file)
