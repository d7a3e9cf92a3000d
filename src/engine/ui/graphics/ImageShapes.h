#pragma once

#include "base/Enum.h"
#include "engine/graphics/assets/SpriteSheet.h"
#include "engine/ui/graphics/UiMesh.h"

/// Where a partly filled image starts. The two radial ones start at twelve o'clock.
DESCRIBED_ENUM(FillMethod, FromLeft, FromRight, FromBottom, FromTop, Clockwise, CounterClockwise);

/// The ways in which a piece of a texture is spread over an area.
struct ImageShapes {
    Rect area;
    Color32 color;
    Rect uv;

    /// Corners keep their size and edges their thickness. Where the area is too small for the border, all of the
    /// border shrinks alike, so that round corners stay round.
    void AddSliced(UiMesh& mesh, const SpriteBorder& border, const Rect& innerUv) const;
    /// Shows the share `amount`, from 0 to 1.
    void AddFilled(UiMesh& mesh, FillMethod method, float amount) const;

private:
    void AddPart(UiMesh& mesh, Vector2 from, Vector2 to) const;
    void AddSector(UiMesh& mesh, float degrees, float direction) const;
};
