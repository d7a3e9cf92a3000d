#include "packer/checks/Loading.h"

#include <algorithm>

#include "base/Log.h"
#include "base/Strings.h"
#include "engine/content/Content.h"

namespace Packer {
namespace {

/// The checked assets. False for an asset with a problem, and for a template that includes such an asset.
using ValidityMap = std::map<const PackedAsset*, bool>;

/// Reports a message that the engine logged while it loaded `loaded`. If the message begins with the path of an asset,
/// such as a picture in a template, reports the problem for that asset. Returns the asset with the problem.
const PackedAsset& Report(PackJob& job, const PackedAsset& loaded, std::string_view message) {
    const size_t placeEnd = message.find(": ");
    const std::vector<std::string_view> place = Strings::Split(message.substr(0, placeEnd), ':');
    const PackedAsset* named = placeEnd == message.npos ? nullptr : job.assets.Find(place.front());
    if (!named) {
        job.problems.Add(loaded.source, message);
        return loaded;
    }
    job.problems.Add(named->source, Strings::ParseNumber<int>(place.back()).value_or(1), message.substr(placeEnd + 2));
    return *named;
}

bool IncludesFaulty(PackJob& job, const Json& node, ValidityMap& isValid);

/// Loads the templates that the asset includes first. If one of them is faulty, does not load the asset, because the
/// same problem would be reported again.
bool LoadsWithoutProblems(PackJob& job, const PackedAsset& asset, ValidityMap& isValid) {
    const auto [entry, isNew] = isValid.emplace(&asset, true);
    if (!isNew) return entry->second;
    if (asset.document && IncludesFaulty(job, *asset.document, isValid)) return entry->second = false;
    const int listener = Log::AddListener([&](const LogMessage& message) {
        if (message.level != LogLevel::Log) isValid[&Report(job, asset, message.text)] = false;
    });
    Content::Load(asset.path);
    Log::RemoveListener(listener);
    return entry->second;
}

bool IncludesFaulty(PackJob& job, const Json& node, ValidityMap& isValid) {
    const Json& include = node["include"];
    const PackedAsset* included = include.IsString() ? job.assets.Find(include.AsString()) : nullptr;
    if (included && !LoadsWithoutProblems(job, *included, isValid)) return true;
    const Json& children = node["children"];
    const auto isFaulty = [&](const Json& child) { return IncludesFaulty(job, child, isValid); };
    return children.IsArray() && std::ranges::any_of(children.AsArray(), isFaulty);
}

}  // namespace

void CheckLoading(PackJob& job) {
    ValidityMap isValid;
    for (const PackedAsset* asset : job.assets.All()) {
        const std::string slot = "loaded " + asset->path;
        if (asset->document) {
            LoadsWithoutProblems(job, *asset, isValid);
        } else if (!job.cache.Has(slot, asset->fingerprint) && LoadsWithoutProblems(job, *asset, isValid) &&
                   job.problems.IsEmpty()) {
            job.cache.FileOf(slot, asset->fingerprint, [] { return Bytes(); });
        }
    }
}

}  // namespace Packer
