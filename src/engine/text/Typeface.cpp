/*
 * Opens a font file with FreeType, shapes text with HarfBuzz and draws single glyphs as pictures.
 * Shape yields glyph numbers and lengths in ems; Draw takes such a number and a pose in pixels.
 * Shape reuses one buffer, and Draw changes the size and the glyph slot of the face, so calls on
 * one typeface must not overlap.
 */
#include "engine/text/Typeface.h"

#include <freetype/freetype.h>
#include <freetype/ftoutln.h>
#include <hb-ft.h>

#include <cmath>

#include "engine/content/Content.h"

namespace {

// FreeType measures in 1/64 pixel: a size of 20.5 pixels is 1312.
constexpr float kSubpixels = 64;
// Fixed-point numbers with 16 fraction bits. 0x3600 is about 0.21, so a point 100 units above the
// baseline moves 21 units to the right.
constexpr FT_Matrix kSlant{0x10000, 0x3600, 0, 0x10000};
constexpr hb_feature_t kFeatures[] = {
    {HB_TAG('l', 'i', 'g', 'a'), 0, HB_FEATURE_GLOBAL_START, HB_FEATURE_GLOBAL_END},
    {HB_TAG('c', 'l', 'i', 'g'), 0, HB_FEATURE_GLOBAL_START, HB_FEATURE_GLOBAL_END},
};

FT_Library Library() {
    static const FT_Library library = [] {
        FT_Library opened = nullptr;
        FT_Init_FreeType(&opened);
        return opened;
    }();
    return library;
}

GlyphPicture Copy(const FT_GlyphSlotRec& slot) {
    const FT_Bitmap& bitmap = slot.bitmap;
    const bool colored = bitmap.pixel_mode == FT_PIXEL_MODE_BGRA;
    if (!colored && bitmap.pixel_mode != FT_PIXEL_MODE_GRAY) return {};
    if (!Picture::IsValidSize(bitmap.width, bitmap.rows)) return {};

    Picture pixels(bitmap.width, bitmap.rows);
    for (int y = 0; y < pixels.Height(); ++y) {
        const uint8_t* from = bitmap.buffer + y * bitmap.pitch;
        for (Color32& pixel : pixels.Row(y)) {
            // FreeType stores colours as blue, green, red and alpha, already multiplied by alpha.
            // Grey values are coverage and become the alpha of white.
            pixel = colored ? Unpremultiplied({from[2], from[1], from[0], from[3]}) : Color32{255, 255, 255, *from};
            from += colored ? 4 : 1;
        }
    }
    return {slot.bitmap_left, slot.bitmap_top, std::move(pixels)};
}

/// Does not use hinting, so that letters keep their proportions at every size.
GlyphPicture DrawOutline(FT_Face face, uint32_t glyph, const GlyphPose& pose) {
    if (FT_Set_Char_Size(face, 0, std::lround(pose.pixelSize * kSubpixels), 0, 0) != 0) return {};
    // Excludes embedded bitmaps, because the next steps need an outline.
    if (FT_Load_Glyph(face, glyph, FT_LOAD_NO_HINTING | FT_LOAD_NO_BITMAP) != 0) return {};
    if (pose.slanted) FT_Outline_Transform(&face->glyph->outline, &kSlant);
    FT_Outline_Translate(&face->glyph->outline, std::lround(pose.shift * kSubpixels), 0);
    return FT_Render_Glyph(face->glyph, FT_RENDER_MODE_NORMAL) == 0 ? Copy(*face->glyph) : GlyphPicture();
}

GlyphPicture DrawStoredPicture(FT_Face face, uint32_t glyph, const GlyphPose& pose) {
    // Takes the last stored size. Its y_ppem is the divisor below: a picture with 128 pixels per
    // em, drawn at 32, is scaled by 0.25.
    if (FT_Select_Size(face, face->num_fixed_sizes - 1) != 0 || face->size->metrics.y_ppem == 0) return {};
    if (FT_Load_Glyph(face, glyph, FT_LOAD_COLOR) != 0) return {};
    return Copy(*face->glyph).Scaled(pose.pixelSize / face->size->metrics.y_ppem);
}

AssetMaker Decode(const std::string&, Bytes file) {
    // Gives the bytes away, so the maker can be called only once.
    return [file = std::move(file)]() mutable -> Ref<Object> { return Asset::Create<Typeface>(std::move(file)); };
}

const AssetKind kTypefaceKind(TypeOf<Typeface>(), {".ttf", ".otf", ".woff"}, Decode);

}  // namespace

// The bytes must live as long as the face, since FreeType does not copy them. The font is
// destroyed before the face, because it reads its tables through it.
struct Typeface::Handles {
    Bytes file;
    FT_Face face = nullptr;
    hb_font_t* font = nullptr;
    hb_buffer_t* buffer = hb_buffer_create();
    float emsPerUnit = 0;
    hb_font_extents_t extents{};

    ~Handles() {
        hb_buffer_destroy(buffer);
        hb_font_destroy(font);
        FT_Done_Face(face);
    }
};

Typeface::Typeface(Bytes file) : handles_(std::make_unique<Handles>(std::move(file))) {
    if (FT_New_Memory_Face(Library(), handles_->file.data(), handles_->file.size(), 0, &handles_->face) != 0) {
        throw std::runtime_error("this is no font file");
    }
    // Use the tables of the FreeType face instead of the file, because FreeType unpacks compressed fonts.
    hb_face_t* tables = hb_ft_face_create(handles_->face, nullptr);
    handles_->font = hb_font_create(tables);
    // A new HarfBuzz font measures in font units: with 1000 units per em, an advance of 500
    // becomes 0.5.
    handles_->emsPerUnit = 1.0f / hb_face_get_upem(tables);
    hb_face_destroy(tables);
    hb_font_get_h_extents(handles_->font, &handles_->extents);
}

Typeface::~Typeface() = default;

// Fonts with colour but no stored sizes are drawn as outlines, because DrawStoredPicture must
// select a size.
bool Typeface::IsColored() const { return FT_HAS_COLOR(handles_->face) && FT_HAS_FIXED_SIZES(handles_->face); }
float Typeface::Ascent() const { return handles_->extents.ascender * handles_->emsPerUnit; }
float Typeface::Descent() const { return -handles_->extents.descender * handles_->emsPerUnit; }

bool Typeface::Has(char32_t code) const {
    hb_codepoint_t glyph = 0;
    return hb_font_get_nominal_glyph(handles_->font, code, &glyph);
}

float Typeface::AdvanceOf(char32_t code) const {
    hb_codepoint_t glyph = 0;
    hb_font_get_nominal_glyph(handles_->font, code, &glyph);
    return hb_font_get_glyph_h_advance(handles_->font, glyph) * handles_->emsPerUnit;
}

void Typeface::Shape(std::span<const char32_t> codes, std::vector<ShapedGlyph>& glyphs) {
    hb_buffer_t* buffer = handles_->buffer;
    hb_buffer_clear_contents(buffer);
    hb_buffer_set_flags(buffer, HB_BUFFER_FLAG_REMOVE_DEFAULT_IGNORABLES);
    // Otherwise combining marks would share the index of their base letter.
    hb_buffer_set_cluster_level(buffer, HB_BUFFER_CLUSTER_LEVEL_CHARACTERS);
    hb_buffer_set_content_type(buffer, HB_BUFFER_CONTENT_TYPE_UNICODE);
    for (size_t i = 0; i < codes.size(); ++i) hb_buffer_add(buffer, codes[i], i);
    hb_buffer_set_direction(buffer, HB_DIRECTION_LTR);
    hb_buffer_set_language(buffer, hb_language_from_string("und", -1));
    // Sets only what is still unset, here the script. Without the direction above, Hebrew would be
    // laid out from right to left.
    hb_buffer_guess_segment_properties(buffer);
    hb_shape(handles_->font, buffer, kFeatures, std::size(kFeatures));

    unsigned count = 0;
    const hb_glyph_info_t* infos = hb_buffer_get_glyph_infos(buffer, &count);
    const hb_glyph_position_t* positions = hb_buffer_get_glyph_positions(buffer, nullptr);
    const float ems = handles_->emsPerUnit;
    glyphs.clear();
    for (unsigned i = 0; i < count; ++i) {
        const hb_glyph_position_t& at = positions[i];
        // After shaping, codepoint holds a glyph number, and cluster the index passed to
        // hb_buffer_add.
        glyphs.push_back(
            {infos[i].codepoint, infos[i].cluster, at.x_advance * ems, {at.x_offset * ems, at.y_offset * ems}});
    }
}

GlyphPicture Typeface::Draw(uint32_t glyph, const GlyphPose& pose) {
    return IsColored() ? DrawStoredPicture(handles_->face, glyph, pose) : DrawOutline(handles_->face, glyph, pose);
}
