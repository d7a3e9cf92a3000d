#include "core/localization/LocalizationMgr.h"

#include <map>
#include <ranges>

#include "base/Immortal.h"
#include "base/Lines.h"
#include "base/Strings.h"
#include "base/TextDecoding.h"
#include "core/localization/LocalizationParse.h"
#include "core/log/D.h"
#include "core/resources/ResourceMgr.h"
#include "core/resources/bundles/Bundles.h"
#include "core/resources/manifest/Helper.h"
#include "engine/storage/Settings.h"

namespace Qelt::Localization {
namespace {

constexpr char LL_DEFAULT[] = "EnCfg";
constexpr char LL_PLAYERPREFS_KEY[] = "LOCALIZATION_LANGUAGE_PLAYER_SETTING";
constexpr char LL_DEFAULT_ASSERT_PATH[] = "/vt6/Vt6Demo/ResourceRoot/Config/";

using Tables = std::map<std::string, LocalizationMgr::Texts, std::less<>>;

std::string StoredLanguage() { return Settings::GetString(LL_PLAYERPREFS_KEY, LL_DEFAULT); }

struct LanguageState {
    std::string folder = LL_DEFAULT_ASSERT_PATH;
    std::string currentLanguage = StoredLanguage();
    Tables tables;
    /// The tables that are shipped with the program. Used until `AB::Bundles` is initialized.
    Tables shippedTables;
};
Immortal<LanguageState> gLanguage;

std::string StoredKey(std::string_view key) { return std::string(LocalizationMgr::kKeyPrefix).append(key); }

bool IsLanguageIndex(int index) { return index >= 0 && index < std::ssize(LocalizationMgr::Languages); }

std::optional<std::string> ReadTable(const std::string& path) {
    if (AB::Bundles::IsInitialized()) {
        const auto file = ResourceMgr::LoadTextStream(path);
        return file ? std::optional(DecodeText(*file)) : std::nullopt;
    }
    // Do not use `ResourceMgr` before the bundle table is loaded. The load would fail, and the failure would be cached
    // permanently.
    const Result<Bytes> shipped = AB::Bundles::ReadShipped(AB::Helper::FixTextAssetExt(path));
    return shipped ? std::optional(DecodeText(*shipped)) : std::nullopt;
}

void ReadTexts(const std::string& file, LocalizationMgr::Texts& texts) {
    for (const std::string_view line : SplitLines(file) | std::views::drop(1)) {
        const std::vector<std::string_view> cells = Strings::Split(line, '\t');
        if (cells.size() < 2) {
            D::Warning("Skipping a language line without a tab: \"{0}\"", line);
        } else if (!texts.Add(StoredKey(cells[0]), std::string(cells[1]))) {
            D::Warning("Duplicate language key \"{0}\"", cells[0]);
        }
    }
}

}  // namespace

void LocalizationMgr::Init(std::string_view assetPath) {
    gLanguage->folder = assetPath.empty() ? LL_DEFAULT_ASSERT_PATH : assetPath;
    ShowLCKey = Settings::GetInt("ShowLCKey") != 0;
    SetCurrentLanguage(StoredLanguage());
    Load();
}

void LocalizationMgr::SetLocalizationLanguage(std::string_view language) {
    Settings::SetString(LL_PLAYERPREFS_KEY, language);
    Settings::Flush();
    SetCurrentLanguage(language);
}

const std::string& LocalizationMgr::CurrentLanguage() { return gLanguage->currentLanguage; }

void LocalizationMgr::SetCurrentLanguage(std::string_view language) { gLanguage->currentLanguage = language; }

std::string LocalizationMgr::Language() {
    return IsLanguageIndex(LanguageID) ? Strings::ToUpper(Languages[LanguageID]) : "";
}

std::string LocalizationMgr::Get(std::string_view key, std::string_view language) {
    if (key.empty()) return "";
    const std::string storedKey = StoredKey(key);
    const Texts* texts = Load(language);
    const std::string* text = texts ? texts->Find(storedKey) : nullptr;
    return text && !text->empty() && !ShowLCKey ? *text : storedKey;
}

std::string LocalizationMgr::FormatText(std::string_view key, std::span<const FormatArgument> args) {
    try {
        return FormatList(Get(key), args);
    } catch (const FormatError& error) {
        D::Error("Failed format. key:{0}, args.Length = {1}. {2}", key, args.size(), error.what());
        return std::string(key);
    }
}

std::string LocalizationMgr::Parse(std::string_view src, std::string_view language) {
    return src.starts_with(kKeyPrefix) ? Get(src, language) : LocalizationParse::InitParseLanguage(language)(src);
}

void LocalizationMgr::RegisterFunction(std::string_view globaData, LuaFuncInvoke function) {
    if (globaData.empty() || !function) {
        return D::Error("[LocalizationMgr] RegisterFunction error： globaData or function is error");
    }
    LocalizationParse::RegisterFunction(globaData, std::move(function));
}

bool LocalizationMgr::HasKeyByStrIndex(std::string_view key, std::string_view language) {
    const Texts* texts = Load(language);
    return texts && texts->Contains(std::string(key));
}

bool LocalizationMgr::HasKey(std::string_view key, int languageIndex) {
    const int index = languageIndex > 0 && IsLanguageIndex(languageIndex) ? languageIndex : LanguageID;
    return IsLanguageIndex(index) && HasKeyByStrIndex(key, Languages[index]);
}

std::vector<std::string> LocalizationMgr::GetAllLocaleKeys(std::string_view language) {
    const Texts* texts = Load(language);
    if (!texts) return {};
    const auto keys = std::views::keys(*texts);
    return {keys.begin(), keys.end()};
}

const LocalizationMgr::Texts* LocalizationMgr::Load(std::string_view language) {
    LanguageState& state = *gLanguage;
    if (language.empty()) language = state.currentLanguage;
    Tables& tables = AB::Bundles::IsInitialized() ? state.tables : state.shippedTables;
    if (const auto loaded = tables.find(language); loaded != tables.end()) return &loaded->second;

    Texts& texts = tables[std::string(language)];
    const std::optional<std::string> file = ReadTable(GetLanguageFileName(language));
    if (!file) return nullptr;
    ReadTexts(*file, texts);
    return &texts;
}

std::string LocalizationMgr::GetLanguageFileName(std::string_view language) {
    return ::Format("Assets{0}{1}.tsv", gLanguage->folder, language.empty() ? CurrentLanguage() : language);
}

void LocalizationMgr::Realse() {
    gLanguage->tables.clear();
    gLanguage->shippedTables.clear();
}

}  // namespace Qelt::Localization
