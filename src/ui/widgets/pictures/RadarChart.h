#pragma once

#include <array>

#include "base/Enum.h"
#include "engine/ui/graphics/Graphic.h"

DESCRIBED_ENUM(FillType, Fill, Line);

/// A radar chart around the pivot of its rect. It has one axis for each value; the value 1 is at the rim. The graphic's
/// own colour is the colour of the values.
class RadarChart final : public Graphic {
public:
    using Quad = std::array<Vertex, 4>;

    static void Describe(Fields& fields);

    FillType fillType = FillType::Fill;
    /// If false, the filled area has a hole of the same shape, scaled by `fillPercent`.
    bool isFill = true;
    float lineWidth = 1;
    float fillPercent = 0.8f;
    std::vector<float> values;
    /// The angle of the first axis in degrees, counter-clockwise from the right.
    float angleOffset = 0;
    bool showBackground = false;
    Color backgroundColor = Color::Black();
    bool showOutline = true;
    bool showSplitLine = true;
    Color splitLineColor = Color::White();
    float splitLineWidth = 0.5f;
    /// The length of the lines along the axes, as a fraction of the radius.
    float splitLineLength = 0.8f;

    /// Clamps each value to 0..1.
    void SetValue(float first, float second, float third, float fourth, float fifth);
    /// Does not clamp the value. Throws if there is no axis with this index.
    void SetValueByIndex(int index, float value);

    /// Returns the point where axis `i` meets the rim.
    Vector2 GetPoint(Vector2 halfSize, int i) const;
    static Quad GetLine(Vector2 start, Vector2 end, Color color, float width);
    Quad GetLine(Vector2 start, Vector2 end) const { return GetLine(start, end, splitLineColor, splitLineWidth); }
    static Quad GetQuadVertices(const std::array<Vector2, 4>& corners, Color color);
    Quad GetQuad(const std::array<Vector2, 4>& corners) const { return GetQuadVertices(corners, GetColor()); }
    static std::array<Vector2, 4> GetDefaultUV() { return {{{0, 0}, {0, 1}, {1, 0}, {1, 1}}}; }
    static std::array<Vector2, 4> DefaultUV() { return GetDefaultUV(); }

private:
    void BuildMesh(UiMesh& mesh) override;
    Quad ValueShape(Vector2 from, Vector2 to) const;
};
