"""The colours of the game as "#RRGGBB", and functions that lighten and darken them."""
from typing import NamedTuple

WHITE = "#FFFFFF"
INK = "#22304A"
AMBER = "#FFB31F"
BLUE = "#2F7DF6"
MINT = "#2FBF86"
VIOLET = "#8F6BFF"
STEEL = "#DDE7F2"
WOOD = "#A8744C"
GROUND_SHADOW = "#1D4A4A"
RARITIES = {2: MINT, 3: BLUE, 4: VIOLET, 5: AMBER, 6: "#F5414F"}


class Camp(NamedTuple):
    """The colours of one side's soldiers."""

    main: str
    dark: str
    pale: str
    contour: str
    fur: str
    skin: str


PLAYER = Camp(main="#2F7DF6", dark="#1C58C9", pale="#A9CDFF", contour="#15316E", fur="#96603F", skin="#FFD9B3")
ENEMY = Camp(main="#F5414F", dark="#BE2740", pale="#FFB9B4", contour="#5A1330", fur="#6B4A58", skin="#FFDCC4")


def channels(colour):
    return [int(colour[start:start + 2], 16) for start in (1, 3, 5)]


def mix(colour, other, share):
    """Mixes `colour` with `other`; `share` is the part of `other`, from 0 to 1."""
    pairs = zip(channels(colour), channels(other))
    return "#" + "".join(f"{round(own * (1 - share) + added * share):02X}" for own, added in pairs)


def lightened(colour):
    """The colour at the top of a lit shape."""
    return mix(colour, WHITE, 0.2)


def deepened(colour):
    """The colour at the bottom of a lit shape. Cool colours become darker towards navy; yellows, reds and browns
    stay warm."""
    red, green, blue = channels(colour)
    if red < blue + 40:
        depth = "#1B2B5A"
    elif green > red * 0.6:
        depth = "#C85000"
    elif green < red * 0.4:
        depth = "#7A0030"
    else:
        depth = "#5A2418"
    return mix(colour, depth, 0.15)
