#pragma once

#include "base/Json.h"
#include "core/localization/LocalizationMgr.h"

namespace Qelt::Localization {

/// Parses texts that the server or a widget composes as JSON. "typ" selects the format of the other members:
///
///     {"typ": "lc", "txt": "ui_level_btn_battle", "args": [{"typ": "int", "val": 12}]}
///
/// `CurrentLanguage` can be a language code such as "en", or the name of a table such as "EnCfg". With a table name,
/// numbers have no digit groups and no percent signs, and the type "int_unit" is invalid.
class LocalizationMgr::LocalizationParse {
public:
    static constexpr int kDeepestNesting = 16;
    static constexpr int kMostDecimals = 20;
    static constexpr int kMostPlaceholders = 64;
    /// In bytes.
    static constexpr size_t kLongestText = 16 * 1024;

    /// Never throws. Returns an empty text if "typ" is empty or not a text. Returns `str` unchanged if it is invalid in
    /// another way or exceeds a limit.
    static std::string Parse(std::string_view str);
    /// Sets the language for the keys of "lc" texts. Returns the function `Parse`.
    static std::function<std::string(std::string_view)> InitParseLanguage(std::string_view language);

    // The parsers for each "typ". They throw if a member is missing or invalid.

    static std::string ParseLC(const Json& text);
    static std::string ParsePlain(const Json& text);
    static std::string ParseInt(const Json& text);
    static std::string ParseVar(const Json& text);
    static std::string ParseFloat(const Json& text);
    static std::string ParsePercent(const Json& text);
    static std::string ParseIntUnit(const Json& text);
    static std::string ParseIntNoComma(const Json& text);
    /// "val" is the value multiplied by 10,000.
    static std::string ParseFloatNoComma(const Json& text);

    static std::string FormatIntegerByLangguage(std::string_view language, std::string_view integer);
    static std::string FormatInteger(std::string_view integer, int groupSize, char separator);
    static std::string FormatFloatByLanguage(std::string_view language, float value, int precision = 2);
    static std::string FormatPercentByLanguage(std::string_view language, float value, int precision = 2);
    /// Returns "5.43 K" for 5432 in "en". Throws if the language has no unit words.
    static std::string FormatIntUnitByLanguage(std::string_view language, int64_t value, int precision = 2);
    static std::string Reverse(std::string_view text);

    /// Throws if the name is already registered.
    static void RegisterFunction(std::string_view name, LuaFuncInvoke function);
    /// Returns the value of the function that is registered under `name`. Returns `name` if there is no such function.
    static std::string GetGlobalValue(const std::string& name);

private:
    static std::string Compose(const Json& text);
    static std::string Fixed(const FormatArgument& number, int precision);
};

}  // namespace Qelt::Localization
