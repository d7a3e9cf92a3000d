/*
 * Turns bytes in one of the Unicode encodings into valid UTF-8. The byte-order mark picks the
 * path: UTF-16 and UTF-32 input is first assembled into code units and then re-encoded, while
 * other input is taken as UTF-8 and has its malformed parts replaced. The stream overload reads
 * the rest of the stream into memory and then takes the same path.
 */
#include "base/TextDecoding.h"

#include <bit>
#include <sstream>

#include "base/Utf.h"

namespace {

using namespace std::string_view_literals;

/// Returns the code units after the byte-order mark. A truncated unit at the end becomes the replacement character.
template <class Unit>
std::basic_string<Unit> UnitsAfterMark(ByteView bytes, std::endian order) {
    std::basic_string<Unit> units;
    // The mark is exactly one unit long, so the text starts at `sizeof(Unit)`.
    for (size_t start = sizeof(Unit); start + sizeof(Unit) <= bytes.size(); start += sizeof(Unit)) {
        uint32_t unit = 0;
        for (size_t index = 0; index < sizeof(Unit); ++index) {
            // Little-endian 41 00 is read from its last byte: 0x00, then 0x00 << 8 | 0x41 =
            // 0x0041.
            unit = unit << 8 | bytes[start + (order == std::endian::big ? index : sizeof(Unit) - 1 - index)];
        }
        units.push_back(static_cast<Unit>(unit));
    }
    if (bytes.size() % sizeof(Unit) != 0) units.push_back(Utf::kReplacement);
    return units;
}

std::string FromUtf32(std::u32string_view characters) {
    std::string text;
    for (const char32_t character : characters) Utf::Append(text, character);
    return text;
}

}  // namespace

std::string DecodeText(ByteView bytes) {
    std::string_view text = AsText(bytes);
    // Test the UTF-32 marks first, because FF FE 00 00 also starts with the UTF-16 mark FF FE. The
    // `sv` suffix keeps the zero bytes, at which a plain literal would end.
    if (text.starts_with("\xFF\xFE\0\0"sv)) return FromUtf32(UnitsAfterMark<char32_t>(bytes, std::endian::little));
    if (text.starts_with("\0\0\xFE\xFF"sv)) return FromUtf32(UnitsAfterMark<char32_t>(bytes, std::endian::big));
    if (text.starts_with("\xFF\xFE")) return Utf::ToUtf8(UnitsAfterMark<char16_t>(bytes, std::endian::little));
    if (text.starts_with("\xFE\xFF")) return Utf::ToUtf8(UnitsAfterMark<char16_t>(bytes, std::endian::big));
    if (text.starts_with(kUtf8ByteOrderMark)) text.remove_prefix(kUtf8ByteOrderMark.size());
    return Utf::ReplaceMalformed(text);
}

std::string DecodeText(std::istream& stream) {
    std::ostringstream bytes;
    bytes << stream.rdbuf();
    return DecodeText(AsBytes(bytes.view()));
}
