#pragma once

#include "engine/graphics/Renderer.h"
#include "engine/text/TextGenerator.h"

/// A text in the xy plane of its object, drawn by the scene's cameras. It has line breaks only at line feeds.
class WorldText final : public Renderer {
public:
    static void Describe(Fields& fields);

    std::string text;
    /// If null, the default font is used.
    Ref<Font> font;
    /// In pixels of the glyph atlas.
    int fontSize = 32;
    /// The size of one pixel of the glyph atlas, in the object's units.
    float pixelSize = 0.1f;
    Color color = Color::White();
    /// The point of the text that is at the position of the object.
    TextAlignment anchor = TextAlignment::Center;

    Bounds WorldBounds() const override;
    std::optional<DrawOrder> OrderFor(const Camera& camera) override;
    void Draw(const Camera& camera, DrawList& list) override;

private:
    /// The values that the quads depend on.
    struct Inputs {
        std::string text;
        Ref<Font> font;
        int fontSize = 0;
        TextAlignment anchor{};

        bool operator==(const Inputs&) const = default;
    };

    void WhenEnabled() override;
    void WhenDisabled() override;
    void LateInFrame() override;
    void InvalidateQuads() { generated_.reset(); }
    std::span<const Vertex> Quads() const;
    Matrix4 PixelsToWorld() const;

    mutable TextGenerator generator_;
    mutable std::optional<Inputs> generated_;
};
