/*
 * Cuts a font file down to a given set of characters. `Characters` builds the set from hexadecimal
 * ranges and from the two-byte codes of character encodings, which iconv decodes; `Cut` gives such
 * a set to HarfBuzz and returns the bytes of the smaller font. Bad settings and a font that cannot
 * be reduced come back as a `Failure` that names the wrong value or the source.
 */
#include "packer/steps/FontSubset.h"

#include <hb-subset.h>
#include <iconv.h>

#include <charconv>
#include <memory>

#include "base/Format.h"
#include "base/Owned.h"
#include "base/Strings.h"

namespace Packer {
namespace {

using CharacterSet = std::set<char32_t>;

using Blob = Owned<hb_blob_t, hb_blob_destroy>;
using Face = Owned<hb_face_t, hb_face_destroy>;

constexpr char32_t kLastCodePoint = 0x10FFFF;
constexpr char32_t kFirstStandardCode = 0xA140;
constexpr char32_t kLastStandardCode = 0xFFFF;
/// The font features that are kept: combining characters and kerning. Other features, such as regional and vertical
/// forms, would add many glyphs.
constexpr hb_tag_t kKeptFeatures[] = {HB_TAG('c', 'c', 'm', 'p'), HB_TAG('k', 'e', 'r', 'n'),
                                      HB_TAG('m', 'a', 'r', 'k')};

std::optional<char32_t> ParseCode(std::string_view digits, char32_t limit) {
    uint32_t code = 0;
    const auto [end, error] = std::from_chars(digits.begin(), digits.end(), code, 16);
    // The whole text must be hexadecimal digits: "4E00" passes, while an empty text, "4G" and a
    // prefix as in "0x41" fail.
    return error == std::errc() && end == digits.end() && code <= limit ? std::optional<char32_t>(code) : std::nullopt;
}

Status AddRange(std::string_view range, CharacterSet& characters) {
    const std::vector<std::string_view> ends = Strings::Split(range, '-');
    const std::optional<char32_t> first = ParseCode(ends.front(), kLastCodePoint);
    // A range without a dash has one entry, which is both front and back: "41" adds one character,
    // and "41-5A" adds 26, as both ends count.
    const std::optional<char32_t> last = ParseCode(ends.back(), kLastCodePoint);
    if (ends.size() > 2 || !first || !last || *first > *last) return Failure{Format("\"{0}\" is not a range", range)};
    for (char32_t code = *first; code <= *last; ++code) characters.insert(code);
    return {};
}

std::optional<char32_t> Decode(iconv_t decoder, char32_t code) {
    // The high byte goes first, so 0xA141 becomes A1 41.
    char bytes[] = {static_cast<char>(code >> 8), static_cast<char>(code)};
    wchar_t character = 0;
    char* from = bytes;
    char* to = reinterpret_cast<char*>(&character);
    size_t unread = sizeof bytes;
    size_t room = sizeof character;
    // Only 0 is accepted: iconv returns -1 for an invalid code or one that needs more room than
    // one `wchar_t`, and a positive count for an inexact conversion.
    return iconv(decoder, &from, &unread, &to, &room) == 0 ? std::optional<char32_t>(character) : std::nullopt;
}

Status AddStandard(const FontSubset::Standard& standard, CharacterSet& characters) {
    const std::optional<char32_t> last = ParseCode(standard.lastCode, kLastStandardCode);
    if (!last) return Failure{Format("\"{0}\" is not a two-byte code", standard.lastCode)};
    const iconv_t decoder = iconv_open("WCHAR_T", standard.encoding.c_str());
    if (decoder == reinterpret_cast<iconv_t>(-1)) return Failure{Format("unknown encoding \"{0}\"", standard.encoding)};

    // Codes that the encoding does not assign fail to decode and are left out without an error. A
    // last code below the first adds nothing.
    for (char32_t code = kFirstStandardCode; code <= *last; ++code) {
        if (const std::optional<char32_t> character = Decode(decoder, code)) characters.insert(*character);
    }
    iconv_close(decoder);
    return {};
}

}  // namespace

void FontSubset::Standard::Describe(Fields& fields) {
    fields.Field("encoding", &Standard::encoding);
    fields.Field("lastCode", &Standard::lastCode);
}

void FontSubset::Describe(Fields& fields) {
    fields.Field("source", &FontSubset::source);
    fields.Field("face", &FontSubset::face);
    fields.Field("ranges", &FontSubset::ranges);
    fields.Field("standards", &FontSubset::standards);
}

Result<CharacterSet> FontSubset::Characters() const {
    CharacterSet characters;
    for (const std::string& range : ranges) {
        if (const Status added = AddRange(range, characters); !added) return Failure{added.Error()};
    }
    for (const Standard& standard : standards) {
        if (const Status added = AddStandard(standard, characters); !added) return Failure{added.Error()};
    }
    return characters;
}

Result<Bytes> FontSubset::Cut(ByteView file, const CharacterSet& characters) const {
    // The blob refers to the memory of `file` without copying it, so these bytes must stay in
    // place until the function returns.
    const Blob blob(hb_blob_create(AsText(file).data(), file.size(), HB_MEMORY_MODE_READONLY, nullptr, nullptr));
    if (face < 0 || face >= static_cast<int>(hb_face_count(blob.get()))) {
        return Failure{Format("{0} has no face {1}", source, face)};
    }
    const Owned<hb_subset_input_t, hb_subset_input_destroy> input(hb_subset_input_create_or_fail());
    for (const char32_t character : characters) hb_set_add(hb_subset_input_unicode_set(input.get()), character);
    hb_set_t* features = hb_subset_input_set(input.get(), HB_SUBSET_SETS_LAYOUT_FEATURE_TAG);
    // HarfBuzz fills this set with default features, which must be cleared or they would be kept
    // as well.
    hb_set_clear(features);
    for (const hb_tag_t feature : kKeptFeatures) hb_set_add(features, feature);
    hb_subset_input_set_flags(input.get(), HB_SUBSET_FLAGS_NO_HINTING);

    const Face whole(hb_face_create(blob.get(), face));
    const Face subset(hb_subset_or_fail(whole.get(), input.get()));
    if (!subset) return Failure{Format("{0} could not be reduced to a subset", source)};
    // The data read below belongs to this blob, so it is converted to bytes before the blob is
    // released at the end.
    const Blob written(hb_face_reference_blob(subset.get()));
    unsigned size = 0;
    const char* data = hb_blob_get_data(written.get(), &size);
    return ToBytes(std::string_view(data, size));
}

}  // namespace Packer
