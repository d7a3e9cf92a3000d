"""The pictures of the game's screens. Small ones are combined in atlases, large ones are separate."""
from drawing import svg
from drawing.palette import RARITIES
from drawing.screens import heroes, home, level, parts, shop, treasure

ATLASES = "Assets/Vt6/Vt6Demo/ResourceRoot/UI/Atlas"
SHARED = "Assets/UI/Screens"
RARITY_NAMES = {2: "green", 3: "blue", 4: "purple", 5: "orange", 6: "red"}


def pictures():
    folders = {
        f"{ATLASES}/MainViewAtlas": home.named_sprites(),
        f"{ATLASES}/ShopAtlas": shop.named_sprites(),
        f"{SHARED}/Parts": {name: picture for module in (parts, treasure, home, level, heroes)
                            for name, picture in module.pictures().items()},
        SHARED: {
            "meadow": home.meadow(), "road": home.road(), "hill": shop.hill(), "stall": shop.stall(),
            "sky": svg.document(8, 128, svg.rectangle(0, 0, 8, 128, home.SKY)),
            "victory": level.victory(), "defeat": level.defeat(),
            **{f"stage_{name}": heroes.stage(RARITIES[rarity]) for rarity, name in RARITY_NAMES.items()},
        },
    }
    for folder, drawings in folders.items():
        for name, drawing in drawings.items():
            yield f"{folder}/{name}.svg", drawing
