#include "ui/widgets/rich/StandardEmoji.h"

#include <algorithm>
#include <bit>
#include <utility>
#include <vector>

#include "base/Utf.h"

namespace Qelt {

namespace {

constexpr size_t kLongestEmoji = 8;
constexpr char32_t kJoiner = 0x200D;

void AppendKey(std::u32string_view codes, std::u16string& output) {
    for (const char32_t& code : codes) {
        if (&code != codes.data()) output += '_';
        for (int shift = (std::bit_width(uint32_t{code}) - 1) / 4 * 4; shift >= 0; shift -= 4)
            output += "0123456789ABCDEF"[code >> shift & 15];
    }
}

}  // namespace

void StandardEmoji::AddUnicodeToSet(std::u32string_view codes) {
    emojiUnicodeSet_.emplace(codes);
    singleCodes_.insert(codes.begin(), codes.end());
}

std::u16string StandardEmoji::ReplaceEmojiInStrWithTag(std::u16string_view str, std::u16string_view startTag,
                                                       std::u16string_view endTag, bool keepCodePoint) {
    const StandardEmoji& table = Instance();
    const Tagging tagging{startTag, endTag, keepCodePoint};
    std::u16string output;
    std::u32string run;
    for (size_t next = 0; next < str.size();) {
        const size_t begin = next;
        const char32_t code = Utf::Next(str, next);
        if (table.singleCodes_.contains(code)) {
            run += code;
            continue;
        }
        if (!run.empty()) table.FilterCurrentSequence(std::exchange(run, {}), tagging, output);
        output += str.substr(begin, next - begin);
    }
    table.FilterCurrentSequence(run, tagging, output);
    return output;
}

void StandardEmoji::FilterCurrentSequence(std::u32string_view run, const Tagging& tagging,
                                          std::u16string& output) const {
    // For each code point, the length of the emoji that contains the code point, or 0.
    std::vector<uint8_t> claims(run.size());
    for (size_t length = std::min(kLongestEmoji, run.size()); length > 0; --length) {
        for (size_t start = 0; start + length <= run.size(); ++start) {
            // In all emoji with more than two code points, the second code point is the joiner.
            if (length > 2 && run[start + 1] != kJoiner) continue;
            // The emoji found earlier are at least as long as this range. So an emoji that overlaps the range
            // covers the first or the last code point of the range.
            const bool isFree = claims[start] == 0 && claims[start + length - 1] == 0;
            if (isFree && emojiUnicodeSet_.contains(run.substr(start, length)))
                std::fill_n(claims.begin() + std::ptrdiff_t(start), length, length);
        }
    }

    for (size_t start = 0; start < run.size(); start += std::max<size_t>(claims[start], 1)) {
        if (claims[start] == 0) {
            Utf::Append(output, run[start]);
            continue;
        }
        output += tagging.startTag;
        if (tagging.keepCodePoint) AppendKey(run.substr(start, claims[start]), output);
        output += tagging.endTag;
    }
}

}  // namespace Qelt
