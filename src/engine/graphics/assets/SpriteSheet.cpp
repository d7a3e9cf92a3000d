/*
 * Converts a sheet to bytes and back. `Encode` writes the signature, the atlas tag and path, the
 * counted pages and then the counted sprites, and `ReadSheet` reads them in the same order, so
 * both must change together. `Decode` chooses by the signature: a file without it is decoded as an
 * ordinary picture and becomes a sheet with one page and one sprite. Exceptions thrown while
 * reading a sheet end in `Decode` as a `Failure`.
 */
#include "engine/graphics/assets/SpriteSheet.h"

#include <algorithm>
#include <cmath>

#include "base/ByteReader.h"
#include "base/ByteWriter.h"
#include "base/Format.h"
#include "engine/graphics/assets/PictureFile.h"

namespace {

constexpr std::string_view kSignature = "SHEET1";

/// Calls `visit` for each number of a `SpriteShape`, in the order of the file format.
void ForEachNumber(auto& shape, auto&& visit) {
    // Reading, writing and checking all go through these two lists, so a number added here takes
    // part in all three. A new order or type changes the file format.
    for (auto* whole : {&shape.area.x, &shape.area.y, &shape.area.width, &shape.area.height}) visit(*whole);
    for (auto* fraction : {&shape.density, &shape.pivot.x, &shape.pivot.y, &shape.border.left, &shape.border.bottom,
                           &shape.border.right, &shape.border.top, &shape.pixelsPerUnit}) {
        visit(*fraction);
    }
}

Picture ReadPage(ByteReader& reader) {
    const int width = reader.Read<uint16_t>();
    const int height = reader.Read<uint16_t>();
    // `sizeof` comes first so that the product is computed as `size_t`. 65535 * 65535 alone would
    // overflow an `int`.
    const ByteView pixels = reader.Take(sizeof(Color32) * width * height);
    Picture page(width, height);
    std::ranges::copy(pixels, reinterpret_cast<uint8_t*>(page.Pixels().data()));
    return page;
}

SpriteSheet::Entry ReadEntry(ByteReader& reader) {
    // Braces evaluate their elements from left to right, so the name is read before the page, as
    // `Encode` writes them.
    SpriteSheet::Entry entry{std::string(reader.ReadText()), reader.Read<uint16_t>()};
    ForEachNumber(entry.shape, [&]<class Number>(Number& number) { number = reader.Read<Number>(); });
    return entry;
}

bool IsSound(const SpriteSheet::Entry& entry, const std::vector<Picture>& pages) {
    bool finite = true;
    ForEachNumber(entry.shape, [&](auto number) { finite = finite && std::isfinite(number); });
    // NaN compares false with everything and would pass the two comparisons, so `finite` is tested
    // as well.
    if (!finite || entry.shape.density <= 0 || entry.shape.pixelsPerUnit <= 0) return false;
    // A picture that is part of an atlas has no page to compare with, so only the size of its area
    // can be checked.
    if (pages.empty()) return Picture::IsValidSize(entry.shape.area.width, entry.shape.area.height);
    return entry.page < std::ssize(pages) && pages[entry.page].Contains(entry.shape.area);
}

Result<SpriteSheet> ReadSheet(ByteReader reader) {
    SpriteSheet sheet;
    sheet.atlasTag = reader.ReadText();
    sheet.atlasPath = reader.ReadText();
    for (auto left = reader.Read<uint16_t>(); left > 0; --left) sheet.pages.push_back(ReadPage(reader));
    for (auto left = reader.Read<uint32_t>(); left > 0; --left) {
        const SpriteSheet::Entry& entry = sheet.sprites.emplace_back(ReadEntry(reader));
        if (!IsSound(entry, sheet.pages)) return Failure{Format("the sprite \"{0}\" has no valid shape", entry.name)};
    }
    return sheet;
}

Result<SpriteSheet> ReadPlainPicture(ByteView file) {
    Result<Picture> picture = PictureFile::Decode(file);
    if (!picture) return Failure{picture.Error()};
    SpriteSheet sheet;
    sheet.sprites.push_back({.shape = {.area = picture->Area()}});
    // Must follow the line that reads the picture's area, because the move takes the picture away.
    sheet.pages.push_back(std::move(*picture));
    return sheet;
}

}  // namespace

Bytes SpriteSheet::Encode() const {
    ByteWriter writer;
    writer.Append(AsBytes(kSignature));
    writer.WriteText(atlasTag);
    writer.WriteText(atlasPath);
    // The number of pages, their widths and heights and each entry's page index must fit into 16
    // bits. The casts would store 65536 as 0.
    writer.Write(static_cast<uint16_t>(pages.size()));
    for (const Picture& page : pages) {
        writer.Write(static_cast<uint16_t>(page.Width()));
        writer.Write(static_cast<uint16_t>(page.Height()));
        writer.Append({reinterpret_cast<const uint8_t*>(page.Pixels().data()), page.Pixels().size_bytes()});
    }
    writer.Write(static_cast<uint32_t>(sprites.size()));
    for (const Entry& entry : sprites) {
        writer.WriteText(entry.name);
        writer.Write(static_cast<uint16_t>(entry.page));
        ForEachNumber(entry.shape, [&](auto number) { writer.Write(number); });
    }
    return writer.Finish();
}

Result<SpriteSheet> SpriteSheet::Decode(ByteView file) {
    if (!AsText(file).starts_with(kSignature)) return ReadPlainPicture(file);
    try {
        return ReadSheet(ByteReader(file.subspan(kSignature.size())));
    } catch (const std::exception& damage) {
        return Failure{damage.what()};
    }
}
