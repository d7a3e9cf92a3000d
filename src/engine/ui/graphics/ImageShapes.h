#pragma once

#include "base/Enum.h"
#include "engine/graphics/assets/SpriteSheet.h"
#include "engine/ui/graphics/UiMesh.h"

/// The side at which the visible part of an image starts. `Clockwise` and `CounterClockwise` turn around the centre,
/// starting at twelve o'clock.
DESCRIBED_ENUM(FillMethod, FromLeft, FromRight, FromBottom, FromTop, Clockwise, CounterClockwise);

/// Builds meshes that draw the part `uv` of a texture in `area`.
struct ImageShapes {
    Rect area;
    Color32 color;
    Rect uv;

    /// Keeps the size of the corners and the thickness of the edges. If the area is too small for the border, scales
    /// the whole border down, so that round corners stay round.
    void AddSliced(UiMesh& mesh, const SpriteBorder& border, const Rect& innerUv) const;
    /// Draws the fraction `amount` of the image, from 0 to 1.
    void AddFilled(UiMesh& mesh, FillMethod method, float amount) const;

private:
    void AddPart(UiMesh& mesh, Vector2 from, Vector2 to) const;
    void AddSector(UiMesh& mesh, float degrees, float direction) const;
};
