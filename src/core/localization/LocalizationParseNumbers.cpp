/*
 * Turns numbers into display text whose digit grouping, percent sign and large-number units depend
 * on a language code. Fractional values pass through `Fixed` first, so rounding is finished before
 * the text is split, grouped or given a unit. Grouping then works on the finished digits alone,
 * while unit formatting picks a power of ten from the digit count and divides by it. No state is
 * kept between calls.
 */
#include <cmath>

#include "base/Utf.h"
#include "core/localization/LocalizationParse.h"

namespace Qelt::Localization {
namespace {

using LocalizationParse = LocalizationMgr::LocalizationParse;

struct UnitWords {
    std::string_view language;
    /// Each unit has this many more zeros than the previous one.
    int zerosPerWord;
    std::array<std::string_view, 4> words;
};

// Limits the unit index to 12 / 3 = 4 or 12 / 4 = 3, so the empty fourth word of the languages
// with steps of four zeros is not reached.
constexpr int kZerosOfLargestUnit = 12;

constexpr UnitWords kUnitWords[] = {
    {"cn", 4, {"万", "亿", "兆"}},
    {"en", 3, {"K", "M", "B", "T"}},
    {"de", 3, {"Tsd.", "Mio.", "Md.", "Bio."}},
    {"ru", 3, {"тыс", "млн", "млрд", "трлн"}},
    {"fr", 3, {"K", "M", "Md", "B"}},
    {"jp", 4, {"万", "億", "兆"}},
    {"kr", 4, {"만", "억", "조"}},
    {"sp", 3, {"K", "M", "Md", "B"}},
};

/// Returns one digit too few for 10, 100, 1000 and other powers of ten. Therefore 1000 is shown without a unit.
int CountDigits(int64_t value) {
    int digits = 1;
    for (float rest = static_cast<float>(value) / 10; rest > 1; rest /= 10) ++digits;
    return digits;
}

}  // namespace

std::string LocalizationParse::Fixed(const FormatArgument& number, int precision) {
    return ToText(number, "F" + ToText(precision));
}

std::string LocalizationParse::FormatIntegerByLangguage(std::string_view language, std::string_view integer) {
    if (language == "en") return FormatInteger(integer, 3, ',');
    if (language == "cn") return FormatInteger(integer, 4, ' ');
    return std::string(integer);
}

std::string LocalizationParse::FormatInteger(std::string_view integer, int groupSize, char separator) {
    std::string grouped(integer);
    if (groupSize <= 0) return grouped;
    const int firstDigit = integer.starts_with('-') ? 1 : 0;
    // Works from the right, so an insertion does not shift the places still to come. "-123456" in
    // groups of 3 gets a separator at 4 and stops at 1, the first digit, which gives "-123,456".
    for (auto place = std::ssize(integer) - groupSize; place > firstDigit; place -= groupSize) {
        grouped.insert(grouped.begin() + place, separator);
    }
    return grouped;
}

std::string LocalizationParse::FormatFloatByLanguage(std::string_view language, float value, int precision) {
    const std::string number = Fixed(value, precision);
    // Without a point, `find` returns npos, which `substr` would reject. The size yields an empty
    // fraction instead.
    const size_t point = std::min(number.find('.'), number.size());
    return FormatIntegerByLangguage(language, number.substr(0, point)) + number.substr(point);
}

std::string LocalizationParse::FormatPercentByLanguage(std::string_view language, float value, int precision) {
    return Fixed(value * 100, precision) + (language == "en" || language == "cn" ? "%" : "");
}

std::string LocalizationParse::FormatIntUnitByLanguage(std::string_view language, int64_t value, int precision) {
    const UnitWords* units = std::ranges::find(kUnitWords, language, &UnitWords::language);
    if (units == std::end(kUnitWords)) throw FormatError(::Format("\"{0}\" has no unit words", language));
    // 12345 has 5 digits: "en" gets 4 / 3 = 1 and divides to 12.345 with "K", "cn" gets 4 / 4 = 1
    // and divides to 1.2345 with "万".
    const int unit = std::min(CountDigits(value) - 1, kZerosOfLargestUnit) / units->zerosPerWord;
    if (unit == 0) return Fixed(value, precision);
    const double shortened = static_cast<double>(value) / std::pow(10.0, unit * units->zerosPerWord);
    return ::Format("{0} {1}", Fixed(shortened, precision), units->words.at(unit - 1));
}

std::string LocalizationParse::Reverse(std::string_view text) {
    std::u32string characters;
    // Decodes whole characters, since reversing single bytes would break multi-byte sequences.
    for (size_t position = 0; position < text.size();) characters += Utf::Next(text, position);
    std::string reversed;
    for (; !characters.empty(); characters.pop_back()) Utf::Append(reversed, characters.back());
    return reversed;
}

}  // namespace Qelt::Localization
