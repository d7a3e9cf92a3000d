#include "packer/checks/Loading.h"

#include "base/Log.h"
#include "base/Strings.h"
#include "engine/content/Content.h"

namespace Packer {
namespace {

/// Reports a message that the engine logged while it loaded `loaded`. If the message begins with the path of an asset,
/// such as a picture in a template, reports the problem for that asset.
void Report(PackJob& job, const PackedAsset& loaded, std::string_view message) {
    const size_t placeEnd = message.find(": ");
    const std::vector<std::string_view> place = Strings::Split(message.substr(0, placeEnd), ':');
    const PackedAsset* named = placeEnd == message.npos ? nullptr : job.assets.Find(place.front());
    if (!named) return job.problems.Add(loaded.source, message);
    job.problems.Add(named->source, Strings::ParseNumber<int>(place.back()).value_or(1), message.substr(placeEnd + 2));
}

bool LoadsWithoutProblems(PackJob& job, const PackedAsset& asset) {
    bool isValid = true;
    const int listener = Log::AddListener([&](const LogMessage& message) {
        if (message.level == LogLevel::Log) return;
        isValid = false;
        Report(job, asset, message.text);
    });
    Content::Load(asset.path);
    Log::RemoveListener(listener);
    return isValid;
}

}  // namespace

void CheckLoading(PackJob& job) {
    for (const PackedAsset* asset : job.assets.All()) {
        const std::string slot = "loaded " + asset->path;
        if (asset->document) {
            LoadsWithoutProblems(job, *asset);
        } else if (!job.cache.Has(slot, asset->fingerprint) && LoadsWithoutProblems(job, *asset) &&
                   job.problems.IsEmpty()) {
            job.cache.FileOf(slot, asset->fingerprint, [] { return Bytes(); });
        }
    }
}

}  // namespace Packer
