/*
 * Reads the bundle rules from their JSON file and answers which bundle an asset belongs to.
 * `ExtractFrom` must run after the content has been added, because it looks up the file among the
 * assets and checks the folders against them. `BundleOf` then needs nothing but the rules and the
 * asset.
 */
#include "packer/bundling/BundleRules.h"

#include "base/Format.h"
#include "base/Json.h"
#include "base/Strings.h"
#include "core/resources/manifest/Helper.h"
#include "engine/bundles/BuiltInBundle.h"

namespace Packer {
namespace {

bool Covers(const std::string& rule, const std::string& path) {
    // The added slashes make a rule match whole path parts: "UI" covers "ui/a.png" but not
    // "UIExtra/a.png". They also let a rule name a single file.
    return Strings::ToLower(path + "/").starts_with(Strings::ToLower(rule + "/"));
}

std::vector<std::string> ReadTexts(const Json& list) {
    std::vector<std::string> texts;
    for (const Json& text : list.AsArray()) texts.push_back(text.AsString());
    return texts;
}

void CheckFolders(const Json& folders, const AssetSet& assets) {
    for (const Json& folder : folders.AsArray()) {
        const auto isInside = [&](const PackedAsset* asset) { return Covers(folder.AsString(), asset->path); };
        // The message begins with "line N: " so that `Problems::Add` can take the line number from
        // it.
        if (std::ranges::none_of(assets.All(), isInside))
            throw std::runtime_error(
                Format("line {0}: there is no asset in \"{1}\"", folder.Line(), folder.AsString()));
    }
}

void Read(const Json& document, const AssetSet& assets, BundleRules& rules) {
    for (const auto& [name, value] : document.AsObject()) {
        if (name == "builtIn") {
            rules.builtIn = ReadTexts(value);
        } else if (name == "loadingScreen") {
            rules.loadingScreen = value.AsString();
        } else if (name == "folders") {
            rules.folders = ReadTexts(value);
            CheckFolders(value, assets);
        } else {
            throw std::runtime_error(Format("line {0}: there is no rule \"{1}\"", value.Line(), name));
        }
    }
}

}  // namespace

BundleRules BundleRules::ExtractFrom(PackJob& job) {
    BundleRules rules;
    const PackedAsset* file = job.assets.Find(kPath);
    if (!file) {
        job.problems.Add(kPath, "the file is missing");
        return rules;
    }
    rules.source = file->source;
    rules.isValid = job.Attempt(*file, [&] { Read(*Json::ParseHandwritten(AsText(file->make())), job.assets, rules); });
    // Removed even if reading failed, so that the rules are not packed as content. `file` is
    // invalid from here on.
    job.assets.Remove(kPath);
    return rules;
}

std::string BundleRules::BundleOf(const PackedAsset& asset) const {
    const auto coversAsset = [&](const std::string& rule) { return Covers(rule, asset.path); };
    // The order matters: a built-in rule wins over the scene's own bundle, and that wins over the
    // folders.
    if (std::ranges::any_of(builtIn, coversAsset)) return BuiltInBundle::kName;
    if (asset.Kind() == ".scene") return Strings::ToLower(std::filesystem::path(asset.path).filename().string());
    std::string_view innermost;
    for (const std::string& folder : folders) {
        // Covering folders all begin the same path, so the longest is the innermost: for
        // "UI/Icons/a.png", "UI/Icons" beats "UI".
        if (folder.size() > innermost.size() && coversAsset(folder)) innermost = folder;
    }
    return innermost.empty() ? "" : AB::Helper::ConvertToBundleName(innermost, /*merge=*/false);
}

}  // namespace Packer
