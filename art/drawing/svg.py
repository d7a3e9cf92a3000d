"""Creates SVG as text. The id of a gradient contains its colours, so `document` can define all gradients that are
used."""
import functools
import re

from . import palette

ROUND_ENDS = {"stroke_linecap": "round", "stroke_linejoin": "round"}


def number(value):
    return f"{round(value, 2) + 0:g}"


def element(tag, *children, **attributes):
    """Writes `stroke_width=2` as stroke-width="2". Omits attributes that are None."""
    written = "".join(f' {name.replace("_", "-")}="{value if isinstance(value, str) else number(value)}"'
                      for name, value in attributes.items() if value is not None)
    return f"<{tag}{written}>\n{''.join(children)}</{tag}>\n" if children else f"<{tag}{written}/>\n"


def group(*children, **attributes):
    return element("g", *children, **attributes)


def placed(x, y, scale, *children, mirrored=False, **attributes):
    """Moves shapes that are drawn around the origin to (x, y)."""
    across = -scale if mirrored else scale
    transform = f"translate({number(x)} {number(y)}) scale({number(across)} {number(scale)})"
    return group(*children, transform=transform, **attributes)


def path(outline, fill, **attributes):
    return element("path", d=outline, fill=fill, **attributes)


def rectangle(x, y, width, height, fill, corner=None):
    return element("rect", x=x, y=y, width=width, height=height, rx=corner, fill=fill)


def circle(x, y, radius, fill, **attributes):
    return element("circle", cx=x, cy=y, r=radius, fill=fill, **attributes)


def ellipse(x, y, radius_x, radius_y, fill, **attributes):
    return element("ellipse", cx=x, cy=y, rx=radius_x, ry=radius_y, fill=fill, **attributes)


def oval_outline(x, y, radius_x, radius_y):
    """Returns an ellipse as the outline of a path."""
    radius_x = round(radius_x, 2)  # The arcs are only exact if the written width is exactly twice the radius.
    arc = f"a{number(radius_x)},{number(radius_y)} 0 1 1"
    return f"M{number(x - radius_x)},{number(y)} {arc} {number(2 * radius_x)},0 {arc} {number(-2 * radius_x)},0 Z"


def gradient(top, bottom, reach=100):
    """A gradient from `top` to `bottom` in the upper `reach` percent of the shape."""
    return f"url(#fade-{top[1:]}-{bottom[1:]}-{reach})"


@functools.cache
def lit(colour):
    """The light on all shapes: slightly lighter at the top and darker at the bottom."""
    return gradient(palette.lightened(colour), palette.deepened(colour))


def _gradients_used_in(body):
    for top, bottom, reach in sorted(set(re.findall(r"url\(#fade-(\w+)-(\w+)-(\d+)\)", body))):
        stops = element("stop", stop_color=f"#{top}"), element("stop", offset=f"{reach}%", stop_color=f"#{bottom}")
        yield element("linearGradient", *stops, id=f"fade-{top}-{bottom}-{reach}", x2=0, y2=1)


def document(width, height, *children, **attributes):
    """Returns a complete picture. `attributes` are for the packer, such as data_border, data_pivot and data_scale."""
    body = "".join(children)
    return element("svg", element("defs", *_gradients_used_in(body)), body, xmlns="http://www.w3.org/2000/svg",
                   width=width, height=height, viewBox=f"0 0 {width} {height}", **attributes)
