/*
 * Turns text into one unit per UTF-16 unit, so that an index into the units is also a position in
 * the text. The reader walks the text once: at each position it either consumes a whole tag or
 * decodes one code point. Opening tags push sizes and colours on stacks or raise the counters for
 * bold and italic, and closing tags undo this. Each code point takes the state that is current at
 * its position. Positions that the walk skips stay hidden, with the code 0.
 */
#include "engine/text/Markup.h"

#include <optional>
#include <string>

#include "base/Strings.h"
#include "base/Utf.h"
#include "engine/text/Characters.h"

namespace Markup {
namespace {

using Kind = TextUnit::Kind;

// Counts both angle brackets and limits how far the search for the end of a tag runs.
constexpr size_t kLongestTag = 96;
constexpr float kWidestQuad = 100;

float ClampSize(float size) { return std::clamp<float>(size, 1, kMaxSize); }

Kind KindOf(char32_t code) {
    if (code == ' ') return Kind::Blank;
    if (code == '\n') return Kind::LineFeed;
    if (Characters::IsOtherSpace(code)) return Kind::Gap;
    return Characters::IsInvisible(code) ? Kind::Hidden : Kind::Glyph;
}

/// Returns the value of an attribute, without quotes, or an empty text if the tag does not contain the attribute.
/// `nameAndSign` is, for example, "size=". The value ends at a space, quote or slash.
std::string_view Value(std::string_view tag, std::string_view nameAndSign) {
    const size_t name = tag.find(nameAndSign);
    const size_t start = name == tag.npos ? tag.npos : tag.find_first_not_of(" \"'", name + nameAndSign.size());
    // If nothing ends the value, the length is huge and substr cuts it at the end of the tag.
    return start == tag.npos ? "" : tag.substr(start, tag.find_first_of(" \"'/", start) - start);
}

std::optional<float> PositiveNumber(std::string_view text) {
    const std::optional<float> number = Strings::ParseNumber<float>(text);
    return number && *number > 0 ? number : std::nullopt;
}

class Reader {
public:
    explicit Reader(const Look& look) : look_(look) {
        sizes_.push_back(look.size);
        colors_.push_back(look.color.ToColor32());
    }

    void Read(std::u16string_view text, std::span<TextUnit> units) {
        for (size_t next = 0; next < text.size();) {
            TextUnit& unit = units[next];
            unit.size = sizes_.back();
            unit.color = colors_.back();
            unit.style = Style();
            if (const size_t length = ReadTag(text.substr(next), unit)) {
                next += length;
            } else {
                // Moves next past the code point. The second half of a surrogate pair is skipped
                // and keeps its defaults.
                unit.code = Utf::Next(text, next);
                unit.kind = KindOf(unit.code);
                unit.attached = joiner_.Continues(unit.code);
            }
        }
    }

private:
    FontStyle Style() const {
        return look_.style | (bold_ ? FontStyle::Bold : FontStyle::Normal) |
               (italic_ ? FontStyle::Italic : FontStyle::Normal);
    }

    /// Applies the tag at the start of `text` and returns its length. Returns 0 if `text` does not start with a valid
    /// tag.
    size_t ReadTag(std::u16string_view text, TextUnit& first) {
        if (!look_.readsTags || text.front() != '<') return 0;
        // Stops at a second opening bracket, too. In 1 < 2 followed by a bold tag, the first
        // bracket is therefore plain text and the tag still works.
        const size_t end = text.substr(0, kLongestTag).find_first_of(u"<>", 1);
        if (end == text.npos || text[end] != '>') return 0;

        const std::string tag = Strings::ToLower(Utf::ToUtf8(text.substr(1, end - 1)));
        if (tag.starts_with("quad ")) {
            MakePlaceholder(tag, first);
        } else if (!Open(tag) && !Close(tag)) {
            // The state is unchanged here, because Open and Close modify it only if they return
            // true. The caller then reads the bracket as an ordinary character.
            return 0;
        }
        return end + 1;
    }

    bool Open(std::string_view tag) {
        if (tag == "b" || tag == "i") {
            ++(tag == "b" ? bold_ : italic_);
            return true;
        }
        if (tag.starts_with("size=")) {
            const std::optional<float> size = PositiveNumber(Value(tag, "size="));
            // A size of 0 rejects the tag, while 2000 is accepted and becomes 1000.
            if (size) sizes_.push_back(ClampSize(*size));
            return size.has_value();
        }
        const std::optional<Color> color =
            tag.starts_with("color=") ? Color::Parse(Value(tag, "color=")) : std::nullopt;
        // Uses the alpha of the look, not of the enclosing tag: 0.5 in the look and 0.5 in the tag
        // give 0.25 at any depth.
        if (color) colors_.push_back(color->WithAlpha(color->a * look_.color.a).ToColor32());
        return color.has_value();
    }

    // The first entry of each stack comes from the look and must stay, because Read takes the last
    // entry at each position.
    bool Close(std::string_view tag) {
        if (tag == "/b" && bold_ > 0) {
            --bold_;
        } else if (tag == "/i" && italic_ > 0) {
            --italic_;
        } else if (tag == "/size" && sizes_.size() > 1) {
            sizes_.pop_back();
        } else if (tag == "/color" && colors_.size() > 1) {
            colors_.pop_back();
        } else {
            return false;
        }
        return true;
    }

    void MakePlaceholder(std::string_view tag, TextUnit& unit) {
        unit.kind = Kind::Placeholder;
        unit.code = Characters::kPicture;
        // The unit already holds the current size, which is the default. Size 24 and width 1.5
        // give an advance of 36; without a valid width, the space is square.
        unit.size = ClampSize(PositiveNumber(Value(tag, "size=")).value_or(unit.size));
        unit.advance = unit.size * std::min(PositiveNumber(Value(tag, "width=")).value_or(1), kWidestQuad);
        joiner_ = {};
    }

    const Look& look_;
    std::vector<float> sizes_;
    std::vector<Color32> colors_;
    int bold_ = 0;
    int italic_ = 0;
    Characters::Joiner joiner_;
};

}  // namespace

void Read(std::u16string_view text, const Look& look, std::vector<TextUnit>& units) {
    units.assign(text.size(), TextUnit());
    Reader(look).Read(text, units);
}

}  // namespace Markup
