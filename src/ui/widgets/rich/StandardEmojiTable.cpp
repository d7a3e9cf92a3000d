// The list of emoji for `StandardEmoji`.

#include "ui/widgets/rich/StandardEmoji.h"

namespace Qelt {

namespace {

// An inclusive range of code points. An entry with one value, such as `{0x00A9}`, covers just that
// code point, because `last` then takes the value of `first`.
struct CodeRange {
    char32_t first;
    char32_t last = first;
};

// The five modifiers that set a skin tone. A modifier directly follows its base, so a base with a
// tone is an emoji of two code points.
constexpr CodeRange kSkinTones{0x1F3FB, 0x1F3FF};
// The regional indicator for the letter A. Those for A to Z are consecutive, so a letter's
// distance from 'A' can be added to this value.
constexpr char32_t kRegionLetterA = 0x1F1E6;

// clang-format off
constexpr CodeRange kSingles[] = {
    {0x00A9}, {0x00AE}, {0x203C}, {0x2049}, {0x2122}, {0x2139}, {0x2194, 0x2199}, {0x21A9, 0x21AA}, {0x231A, 0x231B},
    {0x2328}, {0x23E9, 0x23F3}, {0x23F8, 0x23FA}, {0x24C2}, {0x25AA, 0x25AB}, {0x25B6}, {0x25C0}, {0x25FB, 0x25FE},
    {0x2600, 0x2604}, {0x260E}, {0x2611}, {0x2614, 0x2615}, {0x2618}, {0x261D}, {0x2620}, {0x2622, 0x2623}, {0x2626},
    {0x262A}, {0x262E, 0x262F}, {0x2638, 0x263A}, {0x2648, 0x2653}, {0x2660}, {0x2663}, {0x2665, 0x2666}, {0x2668},
    {0x267B}, {0x267F}, {0x2692, 0x2694}, {0x2696, 0x2697}, {0x2699}, {0x269B, 0x269C}, {0x26A0, 0x26A1},
    {0x26AA, 0x26AB}, {0x26B0, 0x26B1}, {0x26BD, 0x26BE}, {0x26C4, 0x26C5}, {0x26C8}, {0x26CE, 0x26CF}, {0x26D1},
    {0x26D3, 0x26D4}, {0x26E9, 0x26EA}, {0x26F0, 0x26F5}, {0x26F7, 0x26FA}, {0x26FD}, {0x2702}, {0x2705},
    {0x2708, 0x270D}, {0x270F}, {0x2712}, {0x2714}, {0x2716}, {0x271D}, {0x2721}, {0x2728}, {0x2733, 0x2734}, {0x2744},
    {0x2747}, {0x274C}, {0x274E}, {0x2753, 0x2755}, {0x2757}, {0x2763, 0x2764}, {0x2795, 0x2797}, {0x27A1}, {0x27B0},
    {0x27BF}, {0x2934, 0x2935}, {0x2B05, 0x2B07}, {0x2B1B, 0x2B1C}, {0x2B50}, {0x2B55}, {0x3030}, {0x303D}, {0x3297},
    {0x3299}, {0x1F004}, {0x1F0CF}, {0x1F170, 0x1F171}, {0x1F17E, 0x1F17F}, {0x1F18E}, {0x1F191, 0x1F19A},
    {0x1F1E8, 0x1F1EC}, {0x1F1EE, 0x1F1F0}, {0x1F1F7}, {0x1F1FA}, {0x1F201, 0x1F202}, {0x1F21A}, {0x1F22F},
    {0x1F232, 0x1F23A}, {0x1F250, 0x1F251}, {0x1F300, 0x1F321}, {0x1F324, 0x1F37E}, {0x1F380, 0x1F393},
    {0x1F396, 0x1F397}, {0x1F399, 0x1F39B}, {0x1F39E, 0x1F3F0}, {0x1F3F3, 0x1F3F5}, {0x1F3F7, 0x1F4FD},
    {0x1F4FF, 0x1F53D}, {0x1F549, 0x1F54E}, {0x1F550, 0x1F567}, {0x1F56F, 0x1F570}, {0x1F573, 0x1F579}, {0x1F587},
    {0x1F58A, 0x1F58D}, {0x1F595}, {0x1F5A5}, {0x1F5A8}, {0x1F5B1, 0x1F5B2}, {0x1F5BC}, {0x1F5C2, 0x1F5C4},
    {0x1F5D1, 0x1F5D3}, {0x1F5DC, 0x1F5DE}, {0x1F5E1}, {0x1F5E3}, {0x1F5E8}, {0x1F5EF}, {0x1F5F3}, {0x1F5FA, 0x1F64F},
    {0x1F680, 0x1F6C5}, {0x1F6CB, 0x1F6D0}, {0x1F6E0, 0x1F6E5}, {0x1F6E9}, {0x1F6EB, 0x1F6EC}, {0x1F6F0}, {0x1F6F3},
    {0x1F910, 0x1F918}, {0x1F980, 0x1F983}, {0x1F9C0}};

// Code points that can stand before a skin tone. Each adds five emoji: `{0x270A, 0x270D}` covers
// four code points and so adds 20. The form without a tone needs an entry in `kSingles`.
constexpr CodeRange kTakeSkinTones[] = {
    {0x261D}, {0x26F9}, {0x270A, 0x270D}, {0x1F385}, {0x1F3C3, 0x1F3C4}, {0x1F3CA, 0x1F3CB}, {0x1F442, 0x1F443},
    {0x1F446, 0x1F450}, {0x1F466, 0x1F469}, {0x1F46E}, {0x1F470, 0x1F478}, {0x1F47C}, {0x1F481, 0x1F483},
    {0x1F485, 0x1F487}, {0x1F4AA}, {0x1F575}, {0x1F590}, {0x1F595, 0x1F596}, {0x1F645, 0x1F647}, {0x1F64B, 0x1F64F},
    {0x1F6A3}, {0x1F6B4, 0x1F6B6}, {0x1F6C0}, {0x1F918}};

// The pairs are read by position, one every three characters, and not by searching for spaces.
// Keep the space at the end of each line: without the one after "BY", the loop would read "BY" and
// then "Z ", and all later pairs would be wrong too.
constexpr std::string_view kRegionsWithFlags =
    "AC AD AE AF AG AI AL AM AO AQ AR AS AT AU AW AX AZ BA BB BD BE BF BG BH BI BJ BL BM BN BO BQ BR BS BT BV BW BY "
    "BZ CA CC CD CF CG CH CI CK CL CM CN CO CP CR CU CV CW CX CY CZ DE DG DJ DK DM DO DZ EA EC EE EG EH ER ES ET EU "
    "FI FJ FK FM FO FR GA GB GD GE GF GG GH GI GL GM GN GP GQ GR GS GT GU GW GY HK HM HN HR HT HU IC ID IE IL IM IN "
    "IO IQ IR IS IT JE JM JO JP KE KG KH KI KM KN KP KR KW KY KZ LA LB LC LI LK LR LS LT LU LV LY MA MC MD ME MF MG "
    "MH MK ML MM MN MO MP MQ MR MS MT MU MV MW MX MY MZ NA NC NE NF NG NI NL NO NP NR NU NZ OM PA PE PF PG PH PK PL "
    "PM PN PR PS PT PW PY QA RE RO RS RU RW SA SB SC SD SE SG SH SI SJ SK SL SM SN SO SR SS ST SV SX SY SZ TA TC TD "
    "TF TG TH TJ TK TL TM TN TO TR TT TV TW TZ UA UG UM US UY UZ VA VC VE VG VI VN VU WF WS XK YE YT ZA ZM ZW ";

/// Families of four and of three, couples with a heart, kisses, and the eye in a speech bubble.
constexpr std::u32string_view kJoined[] = {
    U"\U0001F468\u200D\U0001F469\u200D\U0001F467\u200D\U0001F466",
    U"\U0001F468\u200D\U0001F469\u200D\U0001F466\u200D\U0001F466",
    U"\U0001F468\u200D\U0001F469\u200D\U0001F467\u200D\U0001F467",
    U"\U0001F468\u200D\U0001F468\u200D\U0001F467\u200D\U0001F466",
    U"\U0001F468\u200D\U0001F468\u200D\U0001F466\u200D\U0001F466",
    U"\U0001F468\u200D\U0001F468\u200D\U0001F467\u200D\U0001F467",
    U"\U0001F469\u200D\U0001F469\u200D\U0001F467\u200D\U0001F466",
    U"\U0001F469\u200D\U0001F469\u200D\U0001F466\u200D\U0001F466",
    U"\U0001F469\u200D\U0001F469\u200D\U0001F467\u200D\U0001F467",
    U"\U0001F468\u200D\U0001F469\u200D\U0001F466",
    U"\U0001F468\u200D\U0001F469\u200D\U0001F467",
    U"\U0001F468\u200D\U0001F468\u200D\U0001F466",
    U"\U0001F468\u200D\U0001F468\u200D\U0001F467",
    U"\U0001F469\u200D\U0001F469\u200D\U0001F466",
    U"\U0001F469\u200D\U0001F469\u200D\U0001F467",
    U"\U0001F469\u200D\u2764\uFE0F\u200D\U0001F468",
    U"\U0001F468\u200D\u2764\uFE0F\u200D\U0001F468",
    U"\U0001F469\u200D\u2764\uFE0F\u200D\U0001F469",
    U"\U0001F469\u200D\u2764\uFE0F\u200D\U0001F48B\u200D\U0001F468",
    U"\U0001F468\u200D\u2764\uFE0F\u200D\U0001F48B\u200D\U0001F468",
    U"\U0001F469\u200D\u2764\uFE0F\u200D\U0001F48B\u200D\U0001F469",
    U"\U0001F441\u200D\U0001F5E8"};
// clang-format on

}  // namespace

// Runs in the constructor and fills the set from the four lists. The order of the loops does not
// matter, because the result is a set and overlapping emoji are chosen by length and position, not
// by their place in a list.
void StandardEmoji::InitUnicodeSet() {
    for (const auto [first, last] : kSingles) {
        for (char32_t code = first; code <= last; ++code) AddUnicodeToSet(std::u32string{code});
    }
    for (const auto [first, last] : kTakeSkinTones) {
        for (char32_t code = first; code <= last; ++code) {
            // The base comes first and the tone second, as in text. For U+261D this adds the pairs
            // from U+261D U+1F3FB to U+261D U+1F3FF.
            for (char32_t tone = kSkinTones.first; tone <= kSkinTones.last; ++tone)
                AddUnicodeToSet(std::u32string{code, tone});
        }
    }
    // For "DE", D is 3 places after A and E is 4, which gives U+1F1E9 U+1F1EA. The list must
    // contain capital letters, since a character before 'A' would give a code point below the
    // indicators.
    const auto letter = [](size_t place) -> char32_t { return kRegionLetterA + (kRegionsWithFlags[place] - 'A'); };
    for (size_t place = 0; place < kRegionsWithFlags.size(); place += 3)
        AddUnicodeToSet(std::u32string{letter(place), letter(place + 1)});
    // Of the four lists, only this one contains the joiner U+200D and the variation selector
    // U+FE0F. A heart on its own is therefore listed as U+2764 without the selector.
    for (const std::u32string_view sequence : kJoined) AddUnicodeToSet(sequence);
}

}  // namespace Qelt
