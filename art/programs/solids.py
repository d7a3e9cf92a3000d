"""The solid meshes of the tool scenes: the hamlet with its template, and a cart with its gun."""
from solids import hamlet, props


def pictures():
    yield from hamlet.files()
    yield "Assets/Tools/Cart/base.mesh", props.cart().file()
    yield "Assets/Tools/Cart/gun.mesh", props.gun().file()
