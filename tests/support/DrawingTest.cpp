/*
 * Sets up a camera whose units match pixels, and offers patches of colour to draw and a way to
 * read the result back.
 */
#include "tests/support/DrawingTest.h"

#include "engine/platform/Screen.h"

DrawingTest::DrawingTest(int width, int height) : camera(SceneObject::Create("Camera")->AddComponent<Camera>()) {
    Screen::SetNativeSize(width, height);
    camera->Owner().SetTag(std::string(Camera::kUiTag));
    camera->Owner().SetPosition({0, 0, -100});
    camera->orthographic = true;
    // The size is half the visible height: 32 for 64 pixels.
    camera->orthographicSize = static_cast<float>(height) / 2;
    camera->anchoredAtCorner = true;
}

Ref<SpriteRenderer> DrawingTest::AddPatch(const Rect& area, Color32 color, int sortingOrder) {
    const Ref<SpriteRenderer> patch = SceneObject::Create("Patch")->AddComponent<SpriteRenderer>();
    // The sprite is one unit wide and high, so the scale below equals the size of the area.
    patch->sprite = Sprite::Create("Patch", Texture::White(), {.area = {0, 0, 1, 1}, .pivot = {}, .pixelsPerUnit = 1});
    patch->color = color.ToColor();
    patch->sortingOrder = sortingOrder;
    patch->Owner().SetPosition(Vector3::FromXY(area.Min()));
    patch->Owner().SetLocalScale(Vector3::FromXY(area.Size(), 1));
    return patch;
}

// Rows of the picture count from the top: with a height of 64, y = 0 reads row 63.
Color32 DrawingTest::PixelAt(int x, int y) { return Graphics::ReadScreen().At(x, Screen::Height() - 1 - y); }
