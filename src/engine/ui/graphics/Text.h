#pragma once

#include <string>

#include "engine/text/TextGenerator.h"
#include "engine/ui/graphics/Graphic.h"
#include "engine/ui/layout/LayoutElement.h"

/// A label. A derived class may override `GetText` to show another text: both the mesh and the layout use the result.
class Text : public Graphic, public LayoutElement {
public:
    static void Describe(Fields& fields);

    virtual std::string GetText() { return text_; }
    virtual void SetText(std::string text);

    /// Returns the default font if no font is set.
    Ref<Font> GetFont();
    int FontSize() const { return fontSize_; }
    void SetFontSize(int size) { Change(fontSize_, size); }
    FontStyle GetFontStyle() const { return fontStyle_; }
    void SetFontStyle(FontStyle style) { Change(fontStyle_, style); }
    HorizontalOverflow GetHorizontalOverflow() const { return horizontalOverflow_; }
    void SetHorizontalOverflow(HorizontalOverflow overflow) { Change(horizontalOverflow_, overflow); }
    VerticalOverflow GetVerticalOverflow() const { return verticalOverflow_; }
    void SetVerticalOverflow(VerticalOverflow overflow) { Change(verticalOverflow_, overflow); }
    void SetAlignByInk(bool byInk) { Change(alignByInk_, byInk); }
    void SetRichText(bool richText) { Change(richText_, richText); }
    void SetShrinkToFit(bool shrinks) { Change(shrinkToFit_, shrinks); }

    /// Returns the settings for the layout of this label's text in a box of the size `extents`.
    TextSettings GenerationSettings(Vector2 extents);
    /// The width of the text without line wrapping, in local units.
    virtual float PreferredWidth();
    /// The height of the text at the current width of the rect, in local units.
    virtual float PreferredHeight();

    SizeRequest Measure(int axis) override;
    Ref<Texture> MainTexture() override;
    bool SnapsToPixels() const override { return true; }

protected:
    /// The generator of the current mesh. Contains the records of its characters and lines.
    const TextGenerator& MeshGenerator() const { return generator_; }
    /// After `DeferAtlasEvents(true)`, changes of the glyph atlas do not mark the mesh dirty. `DeferAtlasEvents(false)`
    /// marks it dirty if the atlas has changed since then.
    void DeferAtlasEvents(bool muted);
    /// Call this when `GetText` returns another text.
    void MarkTextDirty();

    void BuildMesh(UiMesh& mesh) override;
    void WhenCanvasScaled() override;
    void WhenEnabled() override;
    void WhenDisabled() override;

private:
    template <class T>
    void Change(T& field, T value) {
        if (field == value) return;
        field = std::move(value);
        MarkTextDirty();
    }
    void OnAtlasRearranged();

    std::string text_;
    Ref<Font> font_;
    int fontSize_ = 28;
    FontStyle fontStyle_ = FontStyle::Normal;
    TextAlignment alignment_ = TextAlignment::TopLeft;
    bool alignByInk_ = false;
    HorizontalOverflow horizontalOverflow_ = HorizontalOverflow::Wrap;
    VerticalOverflow verticalOverflow_ = VerticalOverflow::Truncate;
    float lineSpacing_ = 1;
    bool richText_ = true;
    bool shrinkToFit_ = false;
    int minFontSize_ = 12;

    TextGenerator generator_;
    float meshScale_ = 0;
    bool atlasEventsMuted_ = false;
    bool atlasEventPending_ = false;
};
