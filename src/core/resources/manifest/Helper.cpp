/*
 * Builds bundle locations and converts asset names by working on strings alone; nothing here
 * checks that a file exists. `GetDataPath` and `GetInternalPath` put the same folder name behind
 * different bases, so a bundle has the same relative path on the server and in the program. The
 * text asset functions share one list of extensions, which makes trimming undo what fixing
 * appends.
 */
#include "core/resources/manifest/Helper.h"

#include "base/Format.h"
#include "base/Strings.h"
#include "core/resources/assets/Assets.h"
#include "engine/storage/Folders.h"
#include "engine/web/Url.h"

namespace AB {
namespace {

constexpr std::string_view kTextAssetEnding = ".txt";

bool EndsWithAny(std::string_view path, std::initializer_list<std::string_view> endings) {
    return std::ranges::any_of(endings, [&](std::string_view ending) { return path.ends_with(ending); });
}

bool IsStoredAsText(std::string_view path) { return EndsWithAny(path, {".proto", ".def", ".tsv", ".tmx", ".lua"}); }

// The endings must be in lower case, because they are compared with a lower-case copy of the path.
// The name itself keeps its case: "UI/Icons.SpriteAtlas" gives "Icons".
std::optional<std::string> NameBefore(std::initializer_list<std::string_view> endings, std::string_view path) {
    if (!EndsWithAny(Strings::ToLower(path), endings)) return std::nullopt;
    std::string name = Strings::ReplaceAll(path, "\\", "");
    name.erase(name.rfind('.'));
    // Without a slash, `rfind` returns `npos`, and adding 1 wraps to 0, so nothing is erased.
    name.erase(0, name.rfind('/') + 1);
    // Reached by a path such as "ui/.png", which has nothing before its extension.
    if (name.empty()) return std::nullopt;
    return name;
}

}  // namespace

// Escaping also encodes the slashes between folders, so they are restored afterwards: "ui/a.ab"
// becomes "ui%2Fa.ab" and then "ui/a.ab" again.
std::string Helper::GetDataPath(std::string_view path) {
    const std::string& base = Assets::AssetPath();
    return Format("{0}{1}{2}/{3}", base, base.ends_with('/') ? "" : "/", BundleSaveName,
                  Strings::ReplaceAll(Url::Escape(path), "%2F", "/"));
}

std::string Helper::GetInternalPath(std::string_view path) {
    return Format("{0}/{1}/{2}", Folders::Data().string(), BundleSaveName, path);
}

std::optional<std::string> Helper::GetPlatformName() { return GetPlatformForAssetBundles(Device::RunningPlatform()); }

std::optional<std::string> Helper::GetPlatformForAssetBundles(DevicePlatform platform) {
    switch (platform) {
        case DevicePlatform::Windows: return "win32";
        case DevicePlatform::IPhone: return "ios";
        case DevicePlatform::Android: return "android";
        default: return std::nullopt;
    }
}

// Applying this twice is harmless: "a.lua" becomes "a.lua.txt", which no longer has a listed
// extension.
std::string Helper::FixTextAssetExt(std::string path) {
    if (IsStoredAsText(path)) path += kTextAssetEnding;
    return path;
}

std::string Helper::TrimTextAssetExt(std::string path) {
    if (!path.ends_with(kTextAssetEnding)) return path;
    std::string trimmed = path.substr(0, path.size() - kTextAssetEnding.size());
    // "a.lua.txt" becomes "a.lua", but "readme.txt" stays whole, because "readme" has no extension
    // from the list.
    return IsStoredAsText(trimmed) ? trimmed : path;
}

// The data folder is removed before the conversion to lower case, since its own path may contain
// capitals. With `merge`, only the first three parts count, so "Assets/UI/Icons/a.png" and
// "Assets/UI/Icons/Big/b.png" both give "assets.ui.icons.merge.ab".
std::string Helper::ConvertToBundleName(std::string_view assetPath, bool merge) {
    std::string name = Strings::ToLower(Strings::ReplaceAll(assetPath, Folders::Data().string(), "")) + ".ab";
    std::ranges::replace_if(
        name, [](char letter) { return letter == '/' || letter == '\\'; }, '.');
    std::ranges::replace(name, ' ', '_');
    // The parts are views into `name`, so `name` must not change until the result is built. A name
    // with only two parts, such as "readme.ab", is returned unmerged.
    const std::vector<std::string_view> parts = Strings::Split(name, '.');
    return merge && parts.size() > 2 ? Format("{0}.{1}.{2}.merge.ab", parts[0], parts[1], parts[2]) : name;
}

std::optional<std::string> Helper::ConvertToAtlasName(std::string_view atlasPath) {
    return NameBefore({".spriteatlas"}, atlasPath);
}

std::optional<std::string> Helper::ConvertToAtlasSpriteName(std::string_view spritePath) {
    return NameBefore({".png", ".tga", ".jpg"}, spritePath);
}

// An empty `action` is skipped, because calling an empty `std::function` throws.
void Helper::TraceTime(std::string_view, const std::function<void()>& action) {
    if (action) action();
}

}  // namespace AB
