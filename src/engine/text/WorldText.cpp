/*
 * Turns a string into glyph quads and draws them with the object's transform. Bounds, culling and
 * drawing get their quads from Quads, which generates them again only if an input changed or they
 * were invalidated. Scale and colour are applied at drawing and need no new quads.
 */
#include "engine/text/WorldText.h"

#include "engine/graphics/Camera.h"
#include "engine/maths/MathsFields.h"
#include "engine/scene/SceneObject.h"
#include "engine/text/GlyphAtlas.h"

REGISTER_TYPE(WorldText);

void WorldText::Describe(Fields& fields) {
    Renderer::Describe(fields);
    fields.Field("text", &WorldText::text);
    fields.Field("font", &WorldText::font);
    fields.Field("fontSize", &WorldText::fontSize);
    fields.Field("pixelSize", &WorldText::pixelSize);
    fields.Field("color", &WorldText::color);
    fields.Field("anchor", &WorldText::anchor);
}

Bounds WorldText::WorldBounds() const {
    const std::span<const Vertex> corners = Quads();
    // Starts at a corner and not at the origin, which may lie outside the quads.
    Bounds bounds{corners.empty() ? Vector3() : corners.front().position};
    for (const Vertex& corner : corners) bounds.Include(corner.position);
    return bounds.Transformed(PixelsToWorld());
}

std::optional<DrawOrder> WorldText::OrderFor(const Camera& camera) {
    const std::optional<DrawOrder> order = OrderAt(Owner().Position(), camera);
    return order && camera.MaySee(WorldBounds()) ? order : std::nullopt;
}

void WorldText::Draw(const Camera&, DrawList& list) {
    // Must come before Page, because generating may rearrange the atlas.
    const std::span<const Vertex> corners = Quads();
    list.AddQuads(StateWith(GlyphAtlas::Shared().Page()), corners, PixelsToWorld(), color);
}

void WorldText::WhenEnabled() {
    Renderer::WhenEnabled();
    // A disabled text does not hear of rearrangements, so its old quads may be stale.
    InvalidateQuads();
    GlyphAtlas::Shared().rearranged.Add(Bind(this, &WorldText::InvalidateQuads));
}

void WorldText::WhenDisabled() {
    GlyphAtlas::Shared().rearranged.Remove(Bind(this, &WorldText::InvalidateQuads));
    Renderer::WhenDisabled();
}

// Creates the quads before the drawing starts. New glyphs may rearrange the atlas, which invalidates the texts that
// have already been drawn in this frame.
void WorldText::LateInFrame() { Quads(); }

std::span<const Vertex> WorldText::Quads() const {
    // Compares the resolved font, so that a change of the default font also counts.
    if (Inputs inputs{text, font ? font : Font::Default(), fontSize, anchor}; inputs != generated_) {
        generator_.Generate(text, {.font = inputs.font, .fontSize = fontSize, .alignment = anchor});
        generated_ = std::move(inputs);
    }
    return generator_.Vertices();
}

Matrix4 WorldText::PixelsToWorld() const {
    // Scales first: with a pixelSize of 0.1, 20 pixels become 2 units of the object.
    return Owner().LocalToWorld() * Matrix4::Compose({}, {}, Vector3::One() * pixelSize);
}
