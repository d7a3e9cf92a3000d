#!/usr/bin/env python3
"""Creates the film of the scene "Widgets", in which the army marches to the battle music. Run this by hand; it needs
librsvg2-bin and ffmpeg."""
import pathlib
import subprocess
import sys

ART = pathlib.Path(__file__).resolve().parents[1]
sys.path.insert(0, str(ART))

from drawing import svg
from drawing.soldier import FRAMES, Facing, Level, Soldier, State, standing
from kinds import Kind

MUSIC = ART.parent / "content/Assets/Vt6/Res/Audio/battle_music.ogg"
FILM = ART.parent / "content/Assets/Tools/Widgets/march.ogv.bytes"
WIDTH, HEIGHT = 640, 360
FRAMES_A_SECOND = 30
SECONDS = 6
SPACING = 105
SPEED = 165


def landscape():
    hills = (svg.ellipse(x, 230, 230, rise, "#8FCDB0") for x, rise in ((40, 90), (330, 60), (600, 110)))
    clouds = (svg.rectangle(x, y, width, 26, "#FFFFFF", corner=13) for x, y, width in ((70, 50, 120), (420, 34, 150)))
    return (svg.rectangle(0, 0, WIDTH, HEIGHT, svg.gradient("#BFE3F7", "#F3F7FB", 60)), *clouds, *hills,
            svg.rectangle(0, 215, WIDTH, HEIGHT, "#C3EAB2"), svg.rectangle(0, 270, WIDTH, 60, "#B7E3AA"))


def picture(frame):
    """The king is the last soldier, and reaches the middle at the end of the film."""
    seconds = frame / FRAMES_A_SECOND
    army = []
    for place, kind in enumerate(Kind):
        is_king = kind is Kind.KING_NANA
        step = (frame // 3 + 3 * place) % FRAMES[State.MOVE]
        soldier = Soldier(kind, facing=Facing.LEFT_DOWN, state=State.MOVE, frame=step,
                          level=Level.GOLD if is_king else list(Level)[place % 2])
        x = WIDTH / 2 + SPEED * (seconds - SECONDS) + SPACING * (len(Kind) - 1 - place) + (0 if is_king else 40)
        army.append(standing(soldier, x, 305, 1.9 if is_king else 1.3, mirrored=True))
    return svg.document(WIDTH, HEIGHT, *landscape(), *army)


def main():
    pictures = b"".join(subprocess.run(["rsvg-convert"], input=picture(frame).encode(), stdout=subprocess.PIPE,
                                       check=True).stdout for frame in range(SECONDS * FRAMES_A_SECOND))
    subprocess.run(["ffmpeg", "-loglevel", "error", "-y", "-f", "image2pipe", "-framerate", str(FRAMES_A_SECOND),
                    "-i", "-", "-i", MUSIC, "-t", str(SECONDS), "-af", f"afade=out:st={SECONDS - 1}:d=1",
                    "-c:v", "libtheora", "-q:v", "5", "-g", "30", "-pix_fmt", "yuv420p", "-c:a", "libvorbis",
                    "-q:a", "2", "-map_metadata", "-1", "-bitexact", "-f", "ogg", FILM], input=pictures, check=True)


if __name__ == "__main__":
    main()
