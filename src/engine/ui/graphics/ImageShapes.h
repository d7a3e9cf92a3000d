#pragma once

#include "base/Enum.h"
#include "engine/graphics/assets/SpriteSheet.h"
#include "engine/ui/graphics/UiMesh.h"

/// The side from which a partly filled image starts. `Clockwise` and `CounterClockwise` start at twelve o'clock.
DESCRIBED_ENUM(FillMethod, FromLeft, FromRight, FromBottom, FromTop, Clockwise, CounterClockwise);

/// Builds meshes that draw a part of a texture in an area.
struct ImageShapes {
    Rect area;
    Color32 color;
    Rect uv;

    /// Keeps the size of the corners and the thickness of the edges. If the area is too small for the border, scales
    /// the whole border down, so that round corners stay round.
    void AddSliced(UiMesh& mesh, const SpriteBorder& border, const Rect& innerUv) const;
    /// Draws the fraction `amount`, from 0 to 1.
    void AddFilled(UiMesh& mesh, FillMethod method, float amount) const;

private:
    void AddPart(UiMesh& mesh, Vector2 from, Vector2 to) const;
    void AddSector(UiMesh& mesh, float degrees, float direction) const;
};
