#include "packer/Packer.h"

#include "packer/bundling/DataFolder.h"
#include "packer/steps/Pictures.h"
#include "packer/steps/TextNames.h"

namespace Packer {
namespace {

using Pass = void (*)(PackJob&);

/// In this order they turn the content's files into the assets that ship.
constexpr Pass kSteps[] = {PackPictures, RenameTexts};

}  // namespace

std::vector<std::string> Pack(const Places& places) {
    PackJob job(places.cache);
    for (const std::filesystem::path& root : places.roots) job.assets.AddFolder(root);
    const BundleRules rules = BundleRules::TakeFrom(job);
    for (const Pass step : kSteps) step(job);

    const BundlePlan plan = PlanBundles(job, rules);
    const BuiltBundles built = BuildBundles(job, plan);
    if (job.problems.IsEmpty()) WriteDataFolder(places.data, plan, built, job.cache);
    return job.problems.Lines();
}

}  // namespace Packer
