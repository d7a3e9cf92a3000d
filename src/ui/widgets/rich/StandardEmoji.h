#pragma once

#include <string>
#include <string_view>
#include <unordered_set>

#include "foundation/singletons/Singleton.h"

namespace Qelt {

/// Most emoji of Unicode 8.0, without keycaps. The key of an emoji is its code points in hexadecimal: "1F44D_1F3FD".
class StandardEmoji : public Singleton<StandardEmoji> {
public:
    StandardEmoji() { InitUnicodeSet(); }

    /// Replaces each emoji by `startTag`, its key and `endTag`. If `keepCodePoint` is false, omits the key. Copies
    /// everything else, including lone surrogates. If emoji overlap, uses the longest emoji. If they are equally long,
    /// uses the leftmost emoji. Takes linear time.
    static std::u16string ReplaceEmojiInStrWithTag(std::u16string_view str, std::u16string_view startTag,
                                                   std::u16string_view endTag, bool keepCodePoint = true);

    size_t Count() const { return emojiUnicodeSet_.size(); }

private:
    struct Tagging {
        std::u16string_view startTag;
        std::u16string_view endTag;
        bool keepCodePoint;
    };

    struct KeyHash : std::hash<std::u32string_view> {
        using is_transparent = void;
    };

    void InitUnicodeSet();
    void AddUnicodeToSet(std::u32string_view codes);
    /// Replaces the emoji in `run` and appends the result to `output`. `run` contains only code points from
    /// `singleCodes_`.
    void FilterCurrentSequence(std::u32string_view run, const Tagging& tagging, std::u16string& output) const;

    std::unordered_set<std::u32string, KeyHash, std::equal_to<>> emojiUnicodeSet_;
    /// All code points that occur in an emoji.
    std::unordered_set<char32_t> singleCodes_;
};

}  // namespace Qelt
