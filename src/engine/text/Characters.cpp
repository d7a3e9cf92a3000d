/*
 * Sorts code points into classes and uses them to decide where a line may break and where a
 * visible character begins. The two boundary functions read the text from its start through a new
 * `Joiner`, because whether a flag letter joins depends on the letters before it. Their cost
 * therefore grows with the distance from the start.
 */
#include "engine/text/Characters.h"

#include <hb.h>

#include <string_view>
#include <utility>

#include "base/Utf.h"

namespace Characters {
namespace {

constexpr char32_t kJoiner = 0x200D;
constexpr char32_t kEmojiSelector = 0xFE0F;
constexpr char32_t kKeycap = 0x20E3;
constexpr char32_t kZeroWidthSpace = 0x200B;
constexpr char32_t kFirstAccent = 0x300;

constexpr std::u32string_view kNeverFirst =
    U"!%),.:;?]}"
    U"’”…‥、。々〉》」』】〕〗〜ぁぃぅぇぉっゃゅょゎゝゞァィゥェォッャュョヮヵヶ・ーヽヾ！％），．：；？］｝～";
constexpr std::u32string_view kNeverLast = U"$([{£¥‘“〈《「『【〔〖＄（［｛￥";

bool Within(char32_t code, char32_t first, char32_t last) { return code >= first && code <= last; }
bool IsSkinTone(char32_t code) { return Within(code, 0x1F3FB, 0x1F3FF); }
bool IsFlagLetter(char32_t code) { return Within(code, 0x1F1E6, 0x1F1FF); }
bool IsEmojiTag(char32_t code) { return Within(code, 0xE0020, 0xE007F); }
bool IsPictograph(char32_t code) { return Within(code, 0x2600, 0x2BFF) || Within(code, 0x1F000, 0x1FAFF); }
bool IsNoBreakSpace(char32_t code) { return code == 0xA0 || code == 0x2007 || code == 0x202F; }
bool IsBreakingSpace(char32_t code) { return code == ' ' || (IsOtherSpace(code) && !IsNoBreakSpace(code)); }

hb_unicode_general_category_t Category(char32_t code) {
    return hb_unicode_general_category(hb_unicode_funcs_get_default(), code);
}

// Spacing marks are left out, so in `Joiner` they begin a character of their own.
bool IsMark(char32_t code) {
    const hb_unicode_general_category_t category = Category(code);
    return category == HB_UNICODE_GENERAL_CATEGORY_NON_SPACING_MARK ||
           category == HB_UNICODE_GENERAL_CATEGORY_ENCLOSING_MARK;
}

/// True for Chinese and Japanese characters, emoji and similar symbols, and `kPicture`. A line may be broken next to
/// them without a space.
bool StandsAlone(char32_t code) {
    // The lowest range below starts at 0x2600, so Latin, Greek and Cyrillic letters skip the range
    // tests.
    if (code < 0x2600) return false;
    return IsPictograph(code) || Within(code, 0x2E80, 0x312F) || Within(code, 0x3190, 0x9FFF) ||
           Within(code, 0xF900, 0xFAFF) || Within(code, 0xFF00, kPicture) || Within(code, 0x20000, 0x3FFFF);
}

}  // namespace

bool IsInvisible(char32_t code) {
    // The tab counts as invisible here although `IsOtherSpace` accepts it too, so callers that
    // treat the two differently must mind the order of their tests.
    if (code < kFirstAccent) return code < ' ' || Within(code, 0x7F, 0x9F) || code == 0xAD;
    return Within(code, 0x200B, 0x200F) || Within(code, 0x2028, 0x202E) || Within(code, 0x2060, 0x206F) ||
           Within(code, 0xFE00, 0xFE0F) || code == 0xFEFF || Within(code, 0xE0000, 0xE0FFF);
}

bool IsOtherSpace(char32_t code) {
    if (code < 0x2000) return code == '\t' || code == 0xA0;
    // Smaller codes have already returned, so the first comparison covers exactly 0x2000 to
    // 0x200A.
    return code <= 0x200A || code == 0x202F || code == 0x205F || code == 0x3000;
}

bool SelectsEmoji(char32_t code) {
    return code == kEmojiSelector || code == kKeycap || code == kJoiner || IsSkinTone(code);
}

bool MayBreakBetween(char32_t before, char32_t after) {
    // Of several spaces in a row, only the last one allows a break after it, so the whole run
    // stays at the end of the line.
    if (IsBreakingSpace(after)) return false;
    if (IsBreakingSpace(before) || before == kZeroWidthSpace) return true;
    // "a-b" may break after the hyphen, but "1-2" stays together.
    const bool afterDash = (before == '-' || before == U'–' || before == U'—') && !Within(after, '0', '9');
    if (!afterDash && !StandsAlone(before) && !StandsAlone(after)) return false;
    // A no-break space overrules a dash or an ideograph beside it, so this test must come before
    // the final result.
    if (IsNoBreakSpace(before) || IsNoBreakSpace(after)) return false;
    return kNeverFirst.find(after) == kNeverFirst.npos && kNeverLast.find(before) == kNeverLast.npos;
}

bool Joiner::Continues(char32_t code) {
    const char32_t previous = std::exchange(previous_, code);
    const bool closesFlag = flagIsOpen_ && IsFlagLetter(code);
    // Closing a flag resets the state, so flag letters join in pairs: in a run of four, the first
    // and third begin a character, and the second and fourth continue one.
    flagIsOpen_ = IsFlagLetter(code) && !closesFlag;
    // An accent at the start of the text, where `previous` is 0, or after a control code such as a
    // line feed has nothing to join and begins a character.
    if (code < kFirstAccent || previous < ' ') return false;
    return closesFlag || code == kJoiner || IsSkinTone(code) || IsEmojiTag(code) || IsMark(code) ||
           (previous == kJoiner && IsPictograph(code));
}

size_t NextBoundary(std::u16string_view text, size_t index) {
    Joiner joiner;
    for (size_t next = 0; next < text.size();) {
        const size_t start = next;
        // `Continues` must see each code point, so it stands before the comparison. In the other
        // order, `&&` would skip it up to `index` and the flag state would be wrong.
        if (!joiner.Continues(Utf::Next(text, next)) && start > index) return start;
    }
    return text.size();
}

size_t PreviousBoundary(std::u16string_view text, size_t index) {
    Joiner joiner;
    size_t boundary = 0;
    // Only code points that start before `index` are read, so the result is less than `index`
    // unless it is 0. An index inside a character gives the start of that character.
    for (size_t next = 0; next < std::min(index, text.size());) {
        const size_t start = next;
        if (!joiner.Continues(Utf::Next(text, next))) boundary = start;
    }
    return boundary;
}

}  // namespace Characters
