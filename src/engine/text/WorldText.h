#pragma once

#include "engine/graphics/Renderer.h"
#include "engine/text/TextGenerator.h"

/// A text in its object's xy plane, seen by the cameras of the world. Lines end only at line feeds.
class WorldText final : public Renderer {
public:
    static void Describe(Fields& fields);

    std::string text;
    /// Empty: the default font.
    Ref<Font> font;
    /// In pixels of the glyphs' pictures.
    int fontSize = 32;
    /// The object's units to one pixel of the glyphs' pictures.
    float pixelSize = 0.1f;
    Color color = Color::White();
    /// The point of the text that lies at the object.
    TextAlignment anchor = TextAlignment::Center;

    Bounds WorldBounds() const override;
    std::optional<DrawOrder> OrderFor(const Camera& camera) override;
    void Draw(const Camera& camera, DrawList& list) override;

private:
    /// All that the quads depend on.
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
    void Forget() { generated_.reset(); }
    std::span<const Vertex> Quads() const;
    Matrix4 PixelsToWorld() const;

    mutable TextGenerator generator_;
    mutable std::optional<Inputs> generated_;
};
