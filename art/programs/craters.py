"""Two other models for the ring around the world map, with which the graphics overlay can replace the mountains."""
from drawing import svg
from drawing.palette import GROUND_SHADOW, WHITE, mix
from world import ring

FOLDER = "Assets/Vt6/Res/Map/MapCrater"


def pictures():
    yield f"{FOLDER}/Pictures/Craters.spriteatlas", "{}"
    for letter, name, draw, colour in (("A", "cliff", _cliff, "#DD9270"), ("B", "crystal", _crystals, "#A996EE")):
        yield from ring.levels(f"{FOLDER}/Prefab/WLD_Crater_{letter}",
                               *ring.peak_and_range(name, draw, colour, f"{FOLDER}/Pictures"))


def _on_the_ground(x, y, scale, *shapes):
    return svg.placed(x, y, scale, svg.ellipse(0, 2, 74, 15, GROUND_SHADOW, opacity=0.16), *shapes)


def _cliff(x, y, scale, colour):
    """A table mountain with one step and coloured bands."""
    body = svg.path("M-72,4 L-54,-30 L-46,-80 L22,-80 L28,-46 L56,-46 L62,-22 L76,4 Q0,18 -72,4 Z", svg.lit(colour))
    bands = svg.path("M-49,-62 Q-12,-52 25,-62 L27,-53 Q-12,-43 -50,-53 Z M-55,-28 Q2,-16 60,-29 L63,-20 Q2,-6 -60,-19 Z",
                     mix(colour, "#FFE9C9", 0.4))
    top = mix(colour, "#FFE9C9", 0.7)
    return _on_the_ground(x, y, scale, body, bands, svg.ellipse(-12, -80, 34, 9, top), svg.ellipse(42, -46, 14, 5, top))


def _crystals(x, y, scale, colour):
    """Three crystals on a mound, leaning away from each other."""
    def crystal(foot, lean, half, tall):
        shoulder = 1.3 * half - tall
        whole = svg.path(f"M{-0.7 * half:g},0 L{-half},{shoulder:g} L0,{-tall} L{half},{shoulder:g} L{0.7 * half:g},0 Z",
                         svg.lit(colour))
        facet = svg.path(f"M{-0.25 * half:g},0 L{-0.4 * half:g},{shoulder + 3:g} L0,{-tall}"
                         f" L{0.4 * half:g},{shoulder + 3:g} L{0.25 * half:g},0 Z", mix(colour, WHITE, 0.55))
        return svg.group(whole, facet, transform=f"translate({foot},0) rotate({lean})")

    mound = svg.path("M-68,4 Q-50,-18 -18,-14 Q4,-24 26,-14 Q54,-18 70,4 Q0,18 -68,4 Z",
                     svg.lit(mix(colour, "#5E6C9C", 0.5)))
    return _on_the_ground(x, y, scale, crystal(-30, -24, 17, 72), crystal(32, 26, 16, 64), crystal(0, 3, 23, 104), mound)
