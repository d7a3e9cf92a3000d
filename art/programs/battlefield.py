"""The plants of the battlefield, and the template that scatters them."""
from drawing import battlefield


def pictures():
    yield from battlefield.pictures()
    yield f"{battlefield.FOLDER}/Plants.prefab", battlefield.plants_template()
