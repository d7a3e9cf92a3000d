"""The solid meshes of the test scenes: the hamlet by day and by night, and a cart with its gun."""
from solids import hamlet, night, props


def pictures():
    yield from hamlet.files()
    yield from night.files()
    yield "Assets/Tools/Cart/base.mesh", props.cart().file()
    yield "Assets/Tools/Cart/gun.mesh", props.gun().file()
