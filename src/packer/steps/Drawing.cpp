#include "packer/steps/Drawing.h"

#include <librsvg/rsvg.h>

#include <pugixml.hpp>

#include "base/Format.h"
#include "base/Owned.h"
#include "base/Strings.h"

namespace Packer {
namespace {

[[noreturn]] void Refuse(ByteView svg, ptrdiff_t offset, std::string_view why) {
    const ByteView before = svg.first(std::clamp<ptrdiff_t>(offset, 0, std::ssize(svg)));
    throw std::runtime_error(Format("line {0}: {1}", 1 + std::ranges::count(before, '\n'), why));
}

[[noreturn]] void Refuse(GError* error) {
    const Owned<GError, g_error_free> owned(error);
    throw std::runtime_error(error ? error->message : "the drawing cannot be rendered");
}

/// As many numbers as `fallback` has, which stands in for a missing attribute.
std::vector<float> ReadNumbers(ByteView svg, pugi::xml_node root, const char* name, std::vector<float> fallback) {
    const pugi::xml_attribute attribute = root.attribute(name);
    if (!attribute) return fallback;
    std::vector<float> numbers;
    for (const std::string_view word : Strings::Split(attribute.value(), ' ')) {
        if (!word.empty()) numbers.push_back(Strings::ParseNumber<float>(word).value_or(NAN));
    }
    if (numbers.size() != fallback.size() || !std::ranges::all_of(numbers, [](float n) { return std::isfinite(n); })) {
        Refuse(svg, root.offset_debug(), Format("{0} must be {1} number(s)", name, fallback.size()));
    }
    return numbers;
}

SpriteShape ReadShape(ByteView svg) {
    pugi::xml_document document;
    const pugi::xml_parse_result parsed = document.load_buffer(svg.data(), svg.size());
    if (!parsed) Refuse(svg, parsed.offset, parsed.description());
    const pugi::xml_node root = document.document_element();
    const auto read = [&](const char* name, std::vector<float> fallback) {
        return ReadNumbers(svg, root, name, std::move(fallback));
    };

    SpriteShape shape;
    const std::vector<float> border = read("data-border", {0, 0, 0, 0});
    const std::vector<float> pivot = read("data-pivot", {shape.pivot.x, shape.pivot.y});
    shape.border = {.left = border[0], .bottom = border[3], .right = border[1], .top = border[2]};
    shape.pivot = {pivot[0], pivot[1]};
    shape.density = read("data-scale", {2})[0];
    shape.pixelsPerUnit = read("data-pixels-per-unit", {shape.pixelsPerUnit})[0];
    if (shape.density <= 0 || shape.pixelsPerUnit <= 0 || std::ranges::min(border) < 0) {
        Refuse(svg, root.offset_debug(), "scales must be above 0 and borders not below");
    }
    return shape;
}

Picture ToPicture(cairo_surface_t* surface) {
    cairo_surface_flush(surface);
    Picture picture(cairo_image_surface_get_width(surface), cairo_image_surface_get_height(surface));
    const uint8_t* row = cairo_image_surface_get_data(surface);
    for (int y = 0; y < picture.Height(); ++y, row += cairo_image_surface_get_stride(surface)) {
        const uint8_t* bgra = row;
        for (Color32& pixel : picture.Row(y)) {
            pixel = Unpremultiplied({bgra[2], bgra[1], bgra[0], bgra[3]});
            bgra += 4;
        }
    }
    return picture;
}

Picture Render(ByteView svg, const SpriteShape& shape) {
    GError* error = nullptr;
    const Owned<RsvgHandle, g_object_unref> drawing(rsvg_handle_new_from_data(svg.data(), svg.size(), &error));
    if (!drawing) Refuse(error);
    double width = 0;
    double height = 0;
    if (!rsvg_handle_get_intrinsic_size_in_pixels(drawing.get(), &width, &height)) {
        Refuse(svg, 0, "the drawing needs a width and a height");
    }
    if (shape.border.left + shape.border.right > width || shape.border.top + shape.border.bottom > height) {
        Refuse(svg, 0, "the borders are wider than the drawing");
    }
    const RsvgRectangle area{0, 0, std::round(width * shape.density), std::round(height * shape.density)};
    if (std::min(area.width, area.height) < 1 || std::max(area.width, area.height) > Picture::kMaxSide) {
        Refuse(svg, 0, Format("a picture cannot be {0} by {1} pixels", area.width, area.height));
    }
    const Owned<cairo_surface_t, cairo_surface_destroy> surface(
        cairo_image_surface_create(CAIRO_FORMAT_ARGB32, static_cast<int>(area.width), static_cast<int>(area.height)));
    const Owned<cairo_t, cairo_destroy> canvas(cairo_create(surface.get()));
    if (!rsvg_handle_render_document(drawing.get(), canvas.get(), &area, &error)) Refuse(error);
    return ToPicture(surface.get());
}

}  // namespace

Result<SpriteSheet> RenderDrawing(ByteView svg, std::string spriteName) {
    try {
        SpriteShape shape = ReadShape(svg);
        SpriteSheet sheet;
        shape.area = sheet.pages.emplace_back(Render(svg, shape)).Area();
        sheet.sprites.push_back({std::move(spriteName), 0, shape});
        return sheet;
    } catch (const std::runtime_error& error) {
        return Failure{error.what()};
    }
}

}  // namespace Packer
