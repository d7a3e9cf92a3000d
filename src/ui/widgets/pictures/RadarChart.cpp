/*
 * Draws a radar chart as a mesh of quads, one sector for each pair of neighbouring axes. GetPoint
 * places the axes on the rim, and BuildMesh scales these points by the values and joins them into
 * background, outline, value shape and axis lines. All points are relative to the local origin, so
 * scaling a point moves it along its axis.
 */
#include "ui/widgets/pictures/RadarChart.h"

REGISTER_TYPE(RadarChart);

void RadarChart::Describe(Fields& fields) {
    Graphic::Describe(fields);
    fields.Field("fillType", &RadarChart::fillType);
    fields.Field("isFill", &RadarChart::isFill);
    fields.Field("lineWidth", &RadarChart::lineWidth);
    fields.Field("fillPercent", &RadarChart::fillPercent);
    fields.Field("values", &RadarChart::values);
    fields.Field("angleOffset", &RadarChart::angleOffset);
    fields.Field("showBackground", &RadarChart::showBackground);
    fields.Field("backgroundColor", &RadarChart::backgroundColor);
    fields.Field("showOutline", &RadarChart::showOutline);
    fields.Field("showSplitLine", &RadarChart::showSplitLine);
    fields.Field("splitLineColor", &RadarChart::splitLineColor);
    fields.Field("splitLineWidth", &RadarChart::splitLineWidth);
    fields.Field("splitLineLength", &RadarChart::splitLineLength);
}

// Replaces all values, so the chart has five axes afterwards. The mesh is rebuilt only after being
// marked, which code that writes `values` directly must do itself.
void RadarChart::SetValue(float first, float second, float third, float fourth, float fifth) {
    values = {first, second, third, fourth, fifth};
    for (float& value : values) value = Maths::Clamp01(value);
    MarkMeshDirty();
}

void RadarChart::SetValueByIndex(int index, float value) {
    values.at(index) = value;
    MarkMeshDirty();
}

Vector2 RadarChart::GetPoint(Vector2 halfSize, int i) const {
    // Five values give 72 degrees. With an offset of 90, axis 0 points up and axis 1 lies at 162.
    // The minimum of 1 avoids a division by zero without values.
    const float step = 360.0f / static_cast<float>(std::max<size_t>(values.size(), 1));
    const float angle = (angleOffset + step * static_cast<float>(i)) * Maths::kDegreesToRadians;
    // Scales each direction separately, so a rect that is not square gives an elliptical chart.
    return {std::cos(angle) * halfSize.x, std::sin(angle) * halfSize.y};
}

RadarChart::Quad RadarChart::GetLine(Vector2 start, Vector2 end, Color color, float width) {
    const Vector2 way = end - start;
    // A vector at right angles to the line, half the width long. For the way (3, 4) and width 2 it
    // is (0.8, -0.6). A level line would divide by zero and uses the up vector.
    const Vector2 side = (way.y != 0 ? Vector2{1, -way.x / way.y} : Vector2::Up()).Normalized() * (width / 2);
    return GetQuadVertices({start + side, end + side, end - side, start - side}, color);
}

RadarChart::Quad RadarChart::GetQuadVertices(const std::array<Vector2, 4>& corners, Color color) {
    Quad quad;
    for (size_t corner = 0; corner < quad.size(); ++corner)
        quad[corner] = {Vector3::FromXY(corners[corner]), color.ToColor32(), DefaultUV()[corner]};
    return quad;
}

RadarChart::Quad RadarChart::ValueShape(Vector2 from, Vector2 to) const {
    if (fillType == FillType::Line) return GetLine(from, to, GetColor(), lineWidth);
    // With 0, both inner corners fall on the centre and the quad becomes a triangle. With 0.8,
    // only the outer fifth is filled.
    const float inner = isFill ? 0 : fillPercent;
    return GetQuad({from, from * inner, to * inner, to});
}

void RadarChart::BuildMesh(UiMesh& mesh) {
    const Vector2 half = GetRect().Size() / 2;
    const Vector2 centre;
    const int count = static_cast<int>(values.size());
    for (int axis = 0; axis < count; ++axis) {
        // The last axis is joined to the first, which closes the shape. With five values, axis 4
        // is followed by axis 0.
        const int next = (axis + 1) % count;
        const Vector2 rim = GetPoint(half, axis);
        const Vector2 nextRim = GetPoint(half, next);
        if (showBackground) mesh.AddQuads(GetQuadVertices({rim, centre, centre, nextRim}, backgroundColor));
        if (showOutline) mesh.AddQuads(GetLine(rim, nextRim));
        mesh.AddQuads(ValueShape(rim * values[axis], nextRim * values[next]));
        // Draws the line of each axis after the areas on both sides, which would cover the line. The line of the first
        // axis is therefore drawn last.
        if (showSplitLine && axis != 0) mesh.AddQuads(GetLine(centre, rim * splitLineLength));
        if (showSplitLine && next == 0) mesh.AddQuads(GetLine(centre, nextRim * splitLineLength));
    }
}
