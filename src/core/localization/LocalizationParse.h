#pragma once

#include "base/Json.h"
#include "core/localization/LocalizationMgr.h"

namespace Qelt::Localization {

/// Texts that the server or a widget composes as JSON, with "typ" choosing how the other members are shown:
///
///     {"typ": "lc", "txt": "ui_level_btn_battle", "args": [{"typ": "int", "val": 12}]}
///
/// Numbers follow a language code ("en", "cn", ...). The names of the language tables are no such codes: with them
/// digits stay ungrouped, and there is no percent sign and no unit word.
class LocalizationMgr::LocalizationParse {
public:
    static constexpr int kDeepestNesting = 16;
    static constexpr int kMostDecimals = 20;
    static constexpr int kMostPlaceholders = 64;
    /// In bytes. The width of one placeholder is limited by the formatter.
    static constexpr size_t kLongestText = 16 * 1024;

    /// Never throws: what is no composed text, is a broken one or passes a limit comes back unchanged.
    static std::string Parse(std::string_view str);
    /// Sets the language in which "lc" texts look up their keys, and gives `Parse`.
    static std::function<std::string(std::string_view)> InitParseLanguage(std::string_view language);

    // One for each "typ". They throw at a member that is missing or unfit.
    static std::string ParseLC(const Json& text);
    static std::string ParsePlain(const Json& text);
    static std::string ParseInt(const Json& text);
    static std::string ParseVar(const Json& text);
    static std::string ParseFloat(const Json& text);
    static std::string ParsePercent(const Json& text);
    static std::string ParseIntUnit(const Json& text);
    static std::string ParseIntNoComma(const Json& text);
    /// "val" counts ten-thousandths.
    static std::string ParseFloatNoComma(const Json& text);

    static std::string FormatIntegerByLangguage(std::string_view language, std::string_view integer);
    static std::string FormatInteger(std::string_view integer, int groupSize, char separator);
    static std::string FormatFloatByLanguage(std::string_view language, float value, int precision = 2);
    static std::string FormatPercentByLanguage(std::string_view language, float value, int precision = 2);
    /// 5432 gives "5.43 K" in "en". Throws for a language without unit words.
    static std::string FormatIntUnitByLanguage(std::string_view language, int64_t value, int precision = 2);
    static std::string Reverse(std::string_view text);

    /// Throws when the name is taken.
    static void RegisterFunction(std::string_view name, LuaFuncInvoke function);
    /// What the function of that name gives; the name itself if there is none or it gives nothing.
    static std::string GetGlobalValue(const std::string& name);

private:
    static std::string Compose(const Json& text);
    static std::string Fixed(const FormatArgument& number, int precision);
};

}  // namespace Qelt::Localization
