/*
 * Gathers the label's fields into one `TextSettings`, from which the generator produces both the
 * preferred sizes and the quads of the mesh. The setters go through `Change`, which marks the mesh
 * and the layout dirty only if the value differs. The quads refer to the shared glyph atlas, so an
 * enabled label listens for rearrangements of the atlas and then marks its mesh dirty, either at
 * once or when deferred events are released.
 */
#include "engine/ui/graphics/Text.h"

#include "engine/text/GlyphAtlas.h"

REGISTER_TYPE(Text);

void Text::Describe(Fields& fields) {
    Graphic::Describe(fields);
    fields.Field("text", &Text::text_);
    fields.Field("font", &Text::font_);
    fields.Field("fontSize", &Text::fontSize_);
    fields.Field("fontStyle", &Text::fontStyle_);
    fields.Field("alignment", &Text::alignment_);
    fields.Field("alignByInk", &Text::alignByInk_);
    fields.Field("horizontalOverflow", &Text::horizontalOverflow_);
    fields.Field("verticalOverflow", &Text::verticalOverflow_);
    fields.Field("lineSpacing", &Text::lineSpacing_);
    fields.Field("richText", &Text::richText_);
    fields.Field("shrinkToFit", &Text::shrinkToFit_);
    fields.Field("minFontSize", &Text::minFontSize_);
    fields.Operation("SetText", &Text::SetText);
}

void Text::SetText(std::string text) { Change(text_, std::move(text)); }

Ref<Font> Text::GetFont() {
    // The default is stored in the field, so the label keeps this font from then on.
    if (!font_) font_ = Font::Default();
    return font_;
}

TextSettings Text::GenerationSettings(Vector2 extents) {
    return {.font = GetFont(),
            .fontSize = fontSize_,
            .style = fontStyle_,
            .color = GetColor(),
            .richText = richText_,
            .lineSpacing = lineSpacing_,
            .extents = extents,
            .pivot = GetRect().Pivot(),
            .alignment = alignment_,
            .alignByInk = alignByInk_,
            .horizontalOverflow = horizontalOverflow_,
            .verticalOverflow = verticalOverflow_,
            .shrinkToFit = shrinkToFit_,
            .minFontSize = minFontSize_,
            .scale = PixelsPerUnit()};
}

// The settings contain the canvas scale, so the result is divided by it: 150 pixels at a scale of
// 1.5 are 100 local units.
float Text::PreferredWidth() { return generator_.PreferredWidth(GetText(), GenerationSettings({})) / PixelsPerUnit(); }

float Text::PreferredHeight() {
    return generator_.PreferredHeight(GetText(), GenerationSettings({GetRect().Size().x, 0})) / PixelsPerUnit();
}

SizeRequest Text::Measure(int axis) {
    return {.min = 0, .preferred = axis == 0 ? PreferredWidth() : PreferredHeight()};
}

Ref<Texture> Text::MainTexture() { return GlyphAtlas::Shared().Page(); }

void Text::DeferAtlasEvents(bool muted) {
    atlasEventsMuted_ = muted;
    // Several changes while muted lead to one mark, and the exchange clears the flag for the next
    // time.
    if (!muted && std::exchange(atlasEventPending_, false)) MarkMeshDirty();
}

void Text::MarkTextDirty() {
    MarkMeshDirty();
    MarkLayoutDirty();
}

void Text::BuildMesh(UiMesh& mesh) {
    const TextSettings settings = GenerationSettings(GetRect().Size());
    // Remembered so that `WhenCanvasScaled` can skip the rebuild if the scale is still the same.
    meshScale_ = settings.scale;
    generator_.Generate(GetText(), settings);
    mesh.AddQuads(generator_.Vertices());
}

void Text::WhenCanvasScaled() {
    if (PixelsPerUnit() != meshScale_) MarkMeshDirty();
}

void Text::WhenEnabled() {
    Graphic::WhenEnabled();
    GlyphAtlas::Shared().rearranged.Add(Bind(this, &Text::OnAtlasRearranged));
}

void Text::WhenDisabled() {
    // Must name the same object and method as in `WhenEnabled`, or the atlas would go on calling a
    // disabled label.
    GlyphAtlas::Shared().rearranged.Remove(Bind(this, &Text::OnAtlasRearranged));
    Graphic::WhenDisabled();
}

void Text::OnAtlasRearranged() {
    atlasEventPending_ = atlasEventsMuted_;
    if (!atlasEventsMuted_) MarkMeshDirty();
}
