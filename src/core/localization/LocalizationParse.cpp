#include "core/localization/LocalizationParse.h"

#include <cmath>
#include <map>

#include "base/Immortal.h"
#include "base/Strings.h"
#include "core/log/D.h"
#include "foundation/config/cells/CParse.h"

namespace Qelt::Localization {
namespace {

using LocalizationParse = LocalizationMgr::LocalizationParse;

struct TextType {
    std::string_view name;
    std::string (*parse)(const Json& text);
};

constexpr TextType kTextTypes[] = {
    {"lc", LocalizationParse::ParseLC},
    {"plain", LocalizationParse::ParsePlain},
    {"int", LocalizationParse::ParseInt},
    {"var", LocalizationParse::ParseVar},
    {"float", LocalizationParse::ParseFloat},
    {"percent", LocalizationParse::ParsePercent},
    {"int_unit", LocalizationParse::ParseIntUnit},
    {"int_no_comma", LocalizationParse::ParseIntNoComma},
    {"float_no_comma", LocalizationParse::ParseFloatNoComma},
};

struct ParseState {
    std::string parseLanguage;
    std::map<std::string, LocalizationMgr::LuaFuncInvoke> functions;
    std::map<std::string, std::string> cachedValues;
};
Immortal<ParseState> gParsing;

void Require(bool condition, const char* otherwise) {
    if (!condition) throw FormatError(otherwise);
}

/// Returns an empty text if "typ" is not a text.
std::string_view TypeName(const Json& text) {
    const Json* type = text.Find("typ");
    Require(type, "A composed text has no type");
    return type->IsString() ? std::string_view(type->AsString()) : "";
}

int NestingOf(const Json& text) {
    int deepest = 0;
    if (const Json& args = text["args"]; args.IsArray()) {
        for (const Json& argument : args.AsArray()) deepest = std::max(deepest, NestingOf(argument));
    }
    return deepest + 1;
}

/// Rounds a fraction to the nearest integer. Rounds halves to the even neighbour: 2.5 to 2, and 3.5 to 4.
int64_t ToLong(const Json& value) {
    if (value.IsInteger()) return value.AsInteger();
    if (value.IsString()) return Strings::ParseNumber<int64_t>(value.AsString()).value();
    Require(std::abs(value.AsNumber()) < 0x1p63, "The number is too large");
    return std::llrint(value.AsNumber());
}

float ToFloat(const Json& value) {
    const double number = value.IsString() ? Strings::ParseNumber<double>(value.AsString()).value() : value.AsNumber();
    Require(std::abs(number) <= std::numeric_limits<float>::max(), "The number is too large");
    return static_cast<float>(number);
}

int PrecisionOf(const Json& text) {
    const int64_t precision = ToLong(text["precision"]);
    Require(precision >= 0 && precision <= LocalizationParse::kMostDecimals, "The precision is out of range");
    return static_cast<int>(precision);
}

}  // namespace

std::string LocalizationParse::Parse(std::string_view str) {
    const Result<Json> text = Json::Parse(str);
    if (!text || !text->IsObject() || NestingOf(*text) > kDeepestNesting) return std::string(str);
    try {
        return TypeName(*text).empty() ? "" : Compose(*text);
    } catch (const std::exception&) {
        return std::string(str);
    }
}

std::function<std::string(std::string_view)> LocalizationParse::InitParseLanguage(std::string_view language) {
    gParsing->parseLanguage = language;
    return Parse;
}

std::string LocalizationParse::Compose(const Json& text) {
    const TextType* type = std::ranges::find(kTextTypes, TypeName(text), &TextType::name);
    Require(type != std::end(kTextTypes), "The type of a composed text is unknown");
    std::string composed = type->parse(text);
    Require(composed.size() <= kLongestText, "The text is too long");
    return composed;
}

std::string LocalizationParse::ParseLC(const Json& text) {
    const std::string pattern = Get(text["txt"].AsString(), gParsing->parseLanguage);
    if (!text.Find("args")) return pattern;

    // Each placeholder can insert a long argument, and the length of the result is only checked after formatting. So
    // limit the number of placeholders first.
    Require(std::ranges::count(pattern, '{') <= kMostPlaceholders, "The text has too many placeholders");
    std::vector<FormatArgument> arguments;
    size_t length = 0;
    for (const Json& argument : text["args"].AsArray()) {
        if (TypeName(argument).empty()) return "";
        std::string composed = Compose(argument);
        length += composed.size();
        Require(length <= kLongestText, "The arguments are too long");
        arguments.emplace_back(std::move(composed));
    }
    return FormatList(pattern, arguments);
}

std::string LocalizationParse::ParsePlain(const Json& text) { return text["txt"].AsString(); }

std::string LocalizationParse::ParseVar(const Json& text) { return ParsePlain(text); }

std::string LocalizationParse::ParseInt(const Json& text) {
    return FormatIntegerByLangguage(CurrentLanguage(), ToText(ToLong(text["val"])));
}

std::string LocalizationParse::ParseFloat(const Json& text) {
    return FormatFloatByLanguage(CurrentLanguage(), ToFloat(text["val"]), PrecisionOf(text));
}

std::string LocalizationParse::ParsePercent(const Json& text) {
    return FormatPercentByLanguage(CurrentLanguage(), ToFloat(text["val"]), PrecisionOf(text));
}

std::string LocalizationParse::ParseIntUnit(const Json& text) {
    return FormatIntUnitByLanguage(CurrentLanguage(), ToLong(text["val"]), PrecisionOf(text));
}

std::string LocalizationParse::ParseIntNoComma(const Json& text) { return Cfg::H::CParse::ReadString(text["val"]); }

std::string LocalizationParse::ParseFloatNoComma(const Json& text) {
    return Fixed(static_cast<double>(ToLong(text["val"])) / 10000, PrecisionOf(text));
}

void LocalizationParse::RegisterFunction(std::string_view name, LuaFuncInvoke function) {
    if (!gParsing->functions.emplace(name, std::move(function)).second) {
        throw std::invalid_argument(::Format("A function \"{0}\" is registered already", name));
    }
}

std::string LocalizationParse::GetGlobalValue(const std::string& name) {
    ParseState& state = *gParsing;
    if (state.cachedValues.contains(name)) return state.cachedValues.at(name);
    if (!state.functions.contains(name)) {
        D::Error("[LocalizationParse] GetGlobalValue : not find lua function");
        return name;
    }
    const std::vector<std::string> answer = state.functions.at(name)();
    if (answer.size() == 2 && answer.back() == "true") state.cachedValues[name] = answer.front();
    return answer.empty() || answer.front().empty() ? name : answer.front();
}

}  // namespace Qelt::Localization
