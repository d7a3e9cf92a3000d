/*
 * Renders SVG drawings to sheets with librsvg and cairo, and reads the extra attributes of the
 * root element with pugixml. Both public functions read the shape first and then create a
 * `DrawingRenderer`. `RenderDrawing` copies the whole canvas to one page, while `RenderFrames`
 * renders each group on its own, crops it, and lets `GatherAtlas` place the results. Helpers
 * report bad input by throwing, in most cases with the line in the SVG text, and the public
 * functions turn a `std::runtime_error` into a `Failure`.
 */
#include "packer/steps/Drawing.h"

#include <librsvg/rsvg.h>

#include <pugixml.hpp>

#include "base/Format.h"
#include "base/Owned.h"
#include "base/Strings.h"
#include "packer/steps/Atlas.h"

namespace Packer {
namespace {

/// Frames have transparent edges, so one pixel of padding is enough.
constexpr int kPaddingOfFrames = 1;

[[noreturn]] void ThrowError(ByteView svg, ptrdiff_t offset, std::string_view why) {
    const ByteView before = svg.first(std::clamp<ptrdiff_t>(offset, 0, std::ssize(svg)));
    throw std::runtime_error(Format("line {0}: {1}", 1 + std::ranges::count(before, '\n'), why));
}

[[noreturn]] void ThrowError(GError* error) {
    const Owned<GError, g_error_free> owned(error);
    throw std::runtime_error(error ? error->message : "the drawing cannot be rendered");
}

/// Reads as many numbers as `fallback` has. Returns `fallback` if the attribute is missing.
std::vector<float> ReadNumbers(ByteView svg, pugi::xml_node root, const char* name, std::vector<float> fallback) {
    const pugi::xml_attribute attribute = root.attribute(name);
    if (!attribute) return fallback;
    std::vector<float> numbers;
    for (const std::string_view word : Strings::Split(attribute.value(), ' ')) {
        // A word that is not a number becomes NAN, so that the check below rejects it together
        // with infinite values and a wrong count. Empty words come from repeated spaces and are
        // skipped.
        if (!word.empty()) numbers.push_back(Strings::ParseNumber<float>(word).value_or(NAN));
    }
    if (numbers.size() != fallback.size() || !std::ranges::all_of(numbers, [](float n) { return std::isfinite(n); })) {
        ThrowError(svg, root.offset_debug(), Format("{0} must be {1} number(s)", name, fallback.size()));
    }
    return numbers;
}

pugi::xml_document ReadXml(ByteView svg) {
    pugi::xml_document document;
    const pugi::xml_parse_result parsed = document.load_buffer(svg.data(), svg.size());
    if (!parsed) ThrowError(svg, parsed.offset, parsed.description());
    return document;
}

SpriteShape ReadShape(ByteView svg, pugi::xml_node root) {
    const auto read = [&](const char* name, std::vector<float> fallback) {
        return ReadNumbers(svg, root, name, std::move(fallback));
    };

    SpriteShape shape;
    const std::vector<float> border = read("data-border", {0, 0, 0, 0});
    const std::vector<float> pivot = read("data-pivot", {shape.pivot.x, shape.pivot.y});
    // The attribute lists left, right, top and bottom, but the fields are set in another order, so
    // the indexes do not ascend.
    shape.border = {.left = border[0], .bottom = border[3], .right = border[1], .top = border[2]};
    shape.pivot = {pivot[0], pivot[1]};
    shape.density = read("data-scale", {2})[0];
    shape.pixelsPerUnit = read("data-pixels-per-unit", {shape.pixelsPerUnit})[0];
    if (shape.density <= 0 || shape.pixelsPerUnit <= 0 || std::ranges::min(border) < 0) {
        ThrowError(svg, root.offset_debug(), "scales must be above 0 and borders not below");
    }
    return shape;
}

// Holds one loaded drawing and the canvas of the latest `Render` call. `VisibleArea` and `Copy`
// read that canvas, so `Render` must come first, and each call of it discards the previous
// picture.
class DrawingRenderer {
public:
    DrawingRenderer(ByteView svg, const SpriteShape& shape) {
        GError* error = nullptr;
        drawing_.reset(rsvg_handle_new_from_data(svg.data(), svg.size(), &error));
        if (!drawing_) ThrowError(error);
        double width = 0;
        double height = 0;
        if (!rsvg_handle_get_intrinsic_size_in_pixels(drawing_.get(), &width, &height)) {
            ThrowError(svg, 0, "the drawing needs a width and a height");
        }
        if (shape.border.left + shape.border.right > width || shape.border.top + shape.border.bottom > height) {
            ThrowError(svg, 0, "the borders are wider than the drawing");
        }
        width = std::round(width * shape.density);
        height = std::round(height * shape.density);
        // The limits are tested while the sizes are still `double`, because converting a value too
        // large for `int` is undefined. A width of 50.3 at density 2 becomes 100.6 and rounds to
        // 101.
        if (std::min(width, height) < 1 || std::max(width, height) > Picture::kMaxSide) {
            ThrowError(svg, 0, Format("a picture cannot be {0} by {1} pixels", width, height));
        }
        area_ = {.width = static_cast<int>(width), .height = static_cast<int>(height)};
    }

    const PixelRect& Area() const { return area_; }

    /// Renders the element "#id" on a transparent canvas, or the whole drawing if `element` is null.
    void Render(const char* element) {
        surface_.reset(cairo_image_surface_create(CAIRO_FORMAT_ARGB32, area_.width, area_.height));
        const Owned<cairo_t, cairo_destroy> canvas(cairo_create(surface_.get()));
        // The viewport covers the whole canvas for a single element too, so that each frame stays
        // at its place in the drawing.
        const RsvgRectangle viewport{0, 0, static_cast<double>(area_.width), static_cast<double>(area_.height)};
        GError* error = nullptr;
        if (!rsvg_handle_render_layer(drawing_.get(), canvas.get(), element, &viewport, &error)) ThrowError(error);
        // Cairo requires a flush before the pixels are read directly, as `Row` does.
        cairo_surface_flush(surface_.get());
    }

    /// The smallest area that contains all visible pixels; its width is 0 if there are none.
    PixelRect VisibleArea() const {
        // The bounds start inverted, so `left < right` holds only after a visible pixel was found.
        // Right and bottom are exclusive: a single pixel at x 3, y 5 gives an area at 3, 5 with
        // width and height 1.
        int left = area_.width, right = 0, top = area_.height, bottom = 0;
        for (int y = 0; y < area_.height; ++y) {
            const std::span<const Color32> row = Row(y);
            for (int x = 0; x < area_.width; ++x) {
                if (row[x].a == 0) continue;
                left = std::min(left, x), right = std::max(right, x + 1);
                top = std::min(top, y), bottom = y + 1;
            }
        }
        return left < right ? PixelRect{left, top, right - left, bottom - top} : PixelRect{};
    }

    Picture Copy(const PixelRect& area) const {
        Picture picture(area.width, area.height);
        for (int y = 0; y < area.height; ++y) {
            std::ranges::transform(Row(area.y + y).subspan(area.x, area.width), picture.Row(y).begin(),
                                   [](Color32 bgra) {
                                       return Unpremultiplied({bgra.b, bgra.g, bgra.r, bgra.a});
                                   });
        }
        return picture;
    }

private:
    /// In these pixels, red and blue are swapped, and the colours are multiplied by alpha.
    std::span<const Color32> Row(int y) const {
        const uint8_t* pixels = cairo_image_surface_get_data(surface_.get());
        return {reinterpret_cast<const Color32*>(pixels + y * cairo_image_surface_get_stride(surface_.get())),
                static_cast<size_t>(area_.width)};
    }

    Owned<RsvgHandle, g_object_unref> drawing_;
    Owned<cairo_surface_t, cairo_surface_destroy> surface_;
    PixelRect area_;
};

/// Crops the frame, but keeps a transparent pixel on each side for smooth edges. Keeps the pivot at the same point of
/// the drawing.
SpriteSheet RenderFrame(ByteView svg, DrawingRenderer& renderer, pugi::xml_node group, SpriteShape shape) {
    const std::string name = group.attribute("id").value();
    renderer.Render(("#" + name).c_str());
    const PixelRect canvas = renderer.Area();
    const PixelRect paint = renderer.VisibleArea();
    // For an empty frame, the paint is at 0, 0, so `kept.x` is -1 and the next check rejects it
    // too.
    const PixelRect kept{paint.x - 1, paint.y - 1, paint.width + 2, paint.height + 2};
    if (kept.x < 0 || kept.y < 0 || kept.x + kept.width > canvas.width || kept.y + kept.height > canvas.height) {
        ThrowError(svg, group.offset_debug(), Format("the frame \"{0}\" is empty or touches the drawing's edge", name));
    }
    if (!FitsInAtlas(kept)) ThrowError(svg, group.offset_debug(), Format("the frame \"{0}\" is too large", name));
    // The pivot counts from the bottom and the areas from the top, so the kept area's distance
    // from the bottom is subtracted for y. With a canvas of 100 by 100, a pivot of 0.5 0.5 and a
    // kept area at 20, 10 of 40 by 50 pixels, x becomes (50 - 20) / 40 = 0.75 and y becomes (50 -
    // 40) / 50 = 0.2.
    shape.pivot = {(shape.pivot.x * canvas.width - kept.x) / kept.width,
                   (shape.pivot.y * canvas.height - (canvas.height - kept.y - kept.height)) / kept.height};
    SpriteSheet frame;
    shape.area = frame.pages.emplace_back(renderer.Copy(kept)).Area();
    frame.sprites.push_back({name, 0, shape});
    return frame;
}

SpriteSheet::Entry RepeatFrame(ByteView svg, const SpriteSheet& atlas, pugi::xml_node use) {
    const std::string original = use.attribute("href").value();
    // The list also holds the sprites of earlier `use` elements, so one of these can be the
    // original, but a later one cannot.
    const auto found = std::ranges::find(atlas.sprites, original, [](const auto& frame) { return "#" + frame.name; });
    if (found == atlas.sprites.end())
        ThrowError(svg, use.offset_debug(), Format("there is no frame \"{0}\"", original));
    return {use.attribute("id").value(), found->page, found->shape};
}

// An id selects the element to render and also names the sprite, so two children must not share
// one. Children without an id are ignored.
void CheckIds(ByteView svg, pugi::xml_node root) {
    std::set<std::string_view> ids;
    for (const pugi::xml_node child : root.children()) {
        const std::string_view id = child.attribute("id").value();
        if (!id.empty() && !ids.insert(id).second)
            ThrowError(svg, child.offset_debug(), Format("a second frame has the id \"{0}\"", id));
    }
}

}  // namespace

Result<SpriteSheet> RenderDrawing(ByteView svg, std::string spriteName) {
    try {
        SpriteShape shape = ReadShape(svg, ReadXml(svg).document_element());
        DrawingRenderer renderer(svg, shape);
        renderer.Render(nullptr);
        SpriteSheet sheet;
        shape.area = sheet.pages.emplace_back(renderer.Copy(renderer.Area())).Area();
        sheet.sprites.push_back({std::move(spriteName), 0, shape});
        return sheet;
    } catch (const std::runtime_error& error) {
        return Failure{error.what()};
    }
}

Result<SpriteSheet> RenderFrames(ByteView svg) {
    try {
        const pugi::xml_document document = ReadXml(svg);
        const pugi::xml_node root = document.document_element();
        const SpriteShape shape = ReadShape(svg, root);
        CheckIds(svg, root);
        DrawingRenderer renderer(svg, shape);
        std::vector<SpriteSheet> frames;
        for (const pugi::xml_node group : root.children("g"))
            frames.push_back(RenderFrame(svg, renderer, group, shape));
        SpriteSheet atlas = GatherAtlas(std::move(frames), kPaddingOfFrames);
        // This must follow `GatherAtlas`, because a repeated frame copies the page and area that
        // the layout has given to the original.
        for (const pugi::xml_node use : root.children("use")) atlas.sprites.push_back(RepeatFrame(svg, atlas, use));
        return atlas;
    } catch (const std::runtime_error& error) {
        return Failure{error.what()};
    }
}

}  // namespace Packer
