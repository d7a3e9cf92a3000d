#!/usr/bin/env python3
"""Draws the pictures that are too many or too crowded to keep by hand, each under the asset path it becomes."""
import argparse
import pathlib

from drawing import battlefield, goods, loading, parade, peeking


def pictures():
    """Yields (asset path, text) for every drawn picture of the game, and for the templates that scatter them."""
    yield "Assets/UI/Loading/background.svg", loading.background(scale=1)
    yield "Assets/UI/Loading/background_fine.svg", loading.background(scale=loading.DENSITY)
    for number, frame in enumerate(loading.late_monkey_frames()):
        yield f"Assets/UI/Loading/late_monkey_{number}.svg", frame
    for name, soldier in peeking.MONKEYS.items():
        yield f"Assets/UI/Kit/peek_{name}.svg", peeking.head(soldier)
    yield "Assets/UI/Kit/peek_paws.svg", peeking.paws()
    yield from battlefield.pictures()
    yield f"{battlefield.FOLDER}/Plants.prefab", battlefield.plants_template()
    yield "Assets/Vt6/Res/UI/Texture/goods_stage.svg", goods.stage()
    yield "Assets/Vt6/Vt6Demo/ResourceRoot/UI/Texture/goods_king.svg", goods.king()
    yield "Assets/Tools/Controls/meadow.svg", parade.meadow()
    for frame in range(parade.FRAMES):
        yield f"Assets/Tools/Controls/parade_{frame}.svg", parade.marchers(frame)


def main():
    parser = argparse.ArgumentParser(description=__doc__)
    parser.add_argument("folder", type=pathlib.Path, help="content root that receives the pictures")
    folder = parser.parse_args().folder
    for path, text in pictures():
        (folder / path).parent.mkdir(parents=True, exist_ok=True)
        (folder / path).write_text(text)


if __name__ == "__main__":
    main()
