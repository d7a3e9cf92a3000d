"""The soldiers and landscapes of the loading screen, the boxes and the test scenes."""
from drawing import goods, loading, parade, peeking


def pictures():
    yield "Assets/UI/Loading/background.svg", loading.background(scale=1)
    yield "Assets/UI/Loading/background_fine.svg", loading.background(scale=loading.DENSITY)
    yield "Assets/UI/Loading/beside.svg", loading.beside()
    for number, frame in enumerate(loading.late_monkey_frames()):
        yield f"Assets/UI/Loading/late_monkey_{number}.svg", frame
    for name, soldier in peeking.MONKEYS.items():
        yield f"Assets/UI/Kit/peek_{name}.svg", peeking.head(soldier)
    yield "Assets/UI/Kit/peek_paws.svg", peeking.paws()
    yield "Assets/Vt6/Res/UI/Texture/goods_stage.svg", goods.stage()
    yield "Assets/Vt6/Vt6Demo/ResourceRoot/UI/Texture/goods_king.svg", goods.king()
    yield "Assets/Tools/Controls/meadow.svg", parade.meadow()
    for frame in range(parade.STEPS):
        yield f"Assets/Tools/Controls/parade_{frame}.svg", parade.marchers(frame)
