"""Lines along which soldiers are placed."""
import math

CURVE_SEGMENTS = 24


class Stroke:
    """A line through points: Stroke((0, 0)).line((0, 9)).curve((0, 12), (5, 12), (5, 9))."""

    def __init__(self, start):
        self.points = [start]

    def line(self, *points):
        self.points += points
        return self

    def curve(self, first_handle, second_handle, end):
        """Adds a cubic Bézier curve that starts at the last point."""
        controls = self.points[-1], first_handle, second_handle, end
        self.points += [_on_curve(controls, step / CURVE_SEGMENTS) for step in range(1, CURVE_SEGMENTS + 1)]
        return self

    def evenly_spaced(self, spacing):
        """Returns points about `spacing` apart, including both ends of the stroke."""
        length = sum(math.dist(*segment) for segment in self._segments())
        steps = max(1, round(length / spacing))
        return [self._point_at(length * step / steps) for step in range(steps + 1)]

    def _segments(self):
        return zip(self.points, self.points[1:])

    def _point_at(self, distance):
        for start, end in self._segments():
            length = math.dist(start, end)
            if distance < length:
                return _between(start, end, distance / length)
            distance -= length
        return self.points[-1]


def _between(start, end, share):
    return tuple(begin + (finish - begin) * share for begin, finish in zip(start, end))


def _on_curve(controls, share):
    while len(controls) > 1:
        controls = [_between(start, end, share) for start, end in zip(controls, controls[1:])]
    return controls[0]
