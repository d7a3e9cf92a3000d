"""The plants of the battlefields, and the templates that contain them."""
from drawing import battlefield


def pictures():
    yield from battlefield.pictures()
    yield from battlefield.templates()
