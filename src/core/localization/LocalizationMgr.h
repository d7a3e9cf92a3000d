#pragma once

#include <functional>
#include <vector>

#include "base/Format.h"
#include "base/OrderedMap.h"

namespace Qelt::Localization {

/// Turns text keys into the texts of a language. A language is the name of its table file, "EnCfg" or "ChCfg"; an empty
/// one means the current language. A table is read when it is first needed. Main thread only.
///
/// Every key is stored and looked up with "LC_" before it, also one that begins so already. What has no text shows in
/// that stored form.
class LocalizationMgr {
public:
    class LocalizationParse;
    /// By stored key, in file order.
    using Texts = OrderedMap<std::string, std::string>;
    /// Gives a value and, if that may be cached, "true" after it.
    using LuaFuncInvoke = std::function<std::vector<std::string>()>;

    static constexpr std::string_view Languages[] = {"EnCfg", "ChCfg"};
    static constexpr std::string_view kKeyPrefix = "LC_";

    /// Takes the language and `ShowLCKey` from the settings. The folder of the tables is given from "Assets" on.
    static void Init(std::string_view assetPath = {});
    /// Changes the current language for later runs too.
    static void SetLocalizationLanguage(std::string_view language);

    static const std::string& CurrentLanguage();
    static void SetCurrentLanguage(std::string_view language);
    /// An index into `Languages` for `Language` and `HasKey`. It does not follow the current language.
    static inline int LanguageID = 0;
    /// Makes every look-up give its stored key.
    static inline bool ShowLCKey = false;
    /// "ENCFG" or "CHCFG"; empty when `LanguageID` is out of range.
    static std::string Language();

    static std::string Get(std::string_view key, std::string_view language = {});
    static std::string GetUIString(std::string_view key, std::string_view language = {}) { return Get(key, language); }
    /// The key's text with its placeholders filled. If they do not fit, that is logged and the key comes back.
    static std::string Format(std::string_view key, const auto&... args) {
        return FormatText(key, std::array<FormatArgument, sizeof...(args)>{FormatArgument(args)...});
    }

    /// Looks up what begins with "LC_", and reads anything else as a composed text (see `LocalizationParse`).
    static std::string Parse(std::string_view src, std::string_view language = {});
    /// `Parse` in the current language, whatever the index.
    static std::string GetText(std::string_view key, int /*languageIndex*/ = -1) { return Parse(key); }
    static void RegisterFunction(std::string_view globaData, LuaFuncInvoke function);

    /// `key` is a stored key.
    static bool HasKeyByStrIndex(std::string_view key, std::string_view language = {});
    /// `key` is a stored key. An index of 0, or one out of range, stands for `LanguageID`.
    static bool HasKey(std::string_view key, int languageIndex = -1);
    /// The stored keys.
    static std::vector<std::string> GetAllLocaleKeys(std::string_view language = {});

    /// Nothing at the call that finds the file missing. While the bundle table is not loaded, it is the file that the
    /// program ships with. A line without a tab is logged and passed over, as is a key's second line.
    static const Texts* Load(std::string_view language = {});
    static std::string GetLanguageFileName(std::string_view language);
    /// Forgets all tables, so that they are read again.
    static void Realse();

private:
    static std::string FormatText(std::string_view key, std::span<const FormatArgument> args);
};

}  // namespace Qelt::Localization
