#pragma once

#include <string>

#include "engine/text/TextGenerator.h"
#include "engine/ui/graphics/Graphic.h"
#include "engine/ui/layout/LayoutElement.h"

/// A label. Its mesh and its layout wishes both read `GetText` anew each time, so a derived class that overrides it
/// changes what is shown and what is measured alike.
class Text : public Graphic, public LayoutElement {
public:
    static void Describe(Fields& fields);

    virtual std::string GetText() { return text_; }
    virtual void SetText(std::string text);

    /// The default font unless one was named.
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

    /// How this label would lay out a text in a box of that size.
    TextSettings GenerationSettings(Vector2 extents);
    /// Of the text on unbroken lines, in local units.
    virtual float PreferredWidth();
    /// Of the text wrapped to the rect's width, in local units.
    virtual float PreferredHeight();

    LayoutWish Measure(int axis) override;
    Ref<Texture> MainTexture() override;
    bool SnapsToPixels() const override { return true; }

protected:
    /// The generator that built the mesh, with its character records.
    const TextGenerator& MeshGenerator() const { return generator_; }
    /// For a mesh pass that draws further glyphs: while muted, a rearranged glyph atlas leaves the mesh alone. It is
    /// marked dirty when the muting ends.
    void MuteAtlasNotice(bool muted);
    /// What `GetText` gives is another text now.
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
    void HearAtlasNotice();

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
    bool noticeMuted_ = false;
    bool noticeMissed_ = false;
};
