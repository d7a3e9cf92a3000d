#pragma once

#include <functional>
#include <vector>

#include "base/Format.h"
#include "base/OrderedMap.h"

namespace Qelt::Localization {

/// Looks up texts in the tables of the languages. A language is named after its table file, "EnCfg" or "ChCfg"; an
/// empty name means the current language. A table is read at its first use. Main thread only.
///
/// `Get` adds the prefix "LC_" to each key, even if the key already begins with "LC_". If a key has no text, `Get`
/// returns the key with the added prefix.
class LocalizationMgr {
public:
    class LocalizationParse;
    /// The texts of a table, in the order of the file. Each key includes the added prefix "LC_".
    using Texts = OrderedMap<std::string, std::string>;
    /// Returns a value, followed by "true" if the value may be cached.
    using LuaFuncInvoke = std::function<std::vector<std::string>()>;

    static constexpr std::string_view Languages[] = {"EnCfg", "ChCfg"};
    static constexpr std::string_view kKeyPrefix = "LC_";

    /// Reads the language and `ShowLCKey` from the settings. `assetPath` is the folder of the tables below "Assets",
    /// for example "/Config/".
    static void Init(std::string_view assetPath = {});
    /// Changes the current language and saves it in the settings.
    static void SetLocalizationLanguage(std::string_view language);

    static const std::string& CurrentLanguage();
    static void SetCurrentLanguage(std::string_view language);
    /// The language for `Language` and `HasKey`, as an index into `Languages`. Independent of `CurrentLanguage`.
    static inline int LanguageID = 0;
    /// If true, `Get` returns keys with the added prefix instead of texts.
    static inline bool ShowLCKey = false;
    /// Returns "ENCFG" or "CHCFG"; an empty text if `LanguageID` is out of range.
    static std::string Language();

    static std::string Get(std::string_view key, std::string_view language = {});
    static std::string GetUIString(std::string_view key, std::string_view language = {}) { return Get(key, language); }
    /// Returns the key's text with its placeholders filled in. If the arguments do not match, logs an error and returns
    /// the key.
    static std::string Format(std::string_view key, const auto&... args) {
        return FormatText(key, std::array<FormatArgument, sizeof...(args)>{FormatArgument(args)...});
    }

    /// If `src` begins with "LC_", returns `Get(src, language)`. Otherwise parses `src` as a composed text (see
    /// `LocalizationParse`).
    static std::string Parse(std::string_view src, std::string_view language = {});
    /// Parses in the current language and ignores the index.
    static std::string GetText(std::string_view key, int /*languageIndex*/ = -1) { return Parse(key); }
    static void RegisterFunction(std::string_view globaData, LuaFuncInvoke function);

    /// `key` must include the added prefix "LC_".
    static bool HasKeyByStrIndex(std::string_view key, std::string_view language = {});
    /// `key` must include the added prefix "LC_". An index of 0 or out of range means `LanguageID`.
    static bool HasKey(std::string_view key, int languageIndex = -1);
    /// Returns the keys with the added prefix "LC_".
    static std::vector<std::string> GetAllLocaleKeys(std::string_view language = {});

    /// Returns null if the file is missing, but later calls return an empty table. Before the bundle table is loaded,
    /// reads the file that ships with the program. Skips and logs each line that has no tab or repeats an earlier key.
    static const Texts* Load(std::string_view language = {});
    static std::string GetLanguageFileName(std::string_view language);
    /// Clears the cached tables.
    static void Realse();

private:
    static std::string FormatText(std::string_view key, std::span<const FormatArgument> args);
};

}  // namespace Qelt::Localization
