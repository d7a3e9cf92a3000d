#include "packer/Packer.h"

#include "core/resources/manifest/Helper.h"
#include "engine/bundles/MountedBundle.h"
#include "packer/bundling/DataFolder.h"
#include "packer/checks/Acts.h"
#include "packer/checks/Languages.h"
#include "packer/checks/Levels.h"
#include "packer/checks/Loading.h"
#include "packer/checks/Projectiles.h"
#include "packer/checks/Soldiers.h"
#include "packer/checks/Tables.h"
#include "packer/steps/Fonts.h"
#include "packer/steps/Pictures.h"
#include "packer/steps/TextNames.h"

namespace Packer {
namespace {

using Pass = void (*)(PackJob&);

/// The steps that convert the content's files to the assets to ship. They run in this order.
constexpr Pass kSteps[] = {PackFonts, PackPictures, RenameTexts};

/// The checks of the packed assets. They can load assets with `Content`, because the new bundles are open.
constexpr Pass kChecks[] = {CheckNoTableIsMissing, CheckTables, CheckLanguages, CheckLoading,
                            CheckProjectiles,      CheckLevels, CheckSoldiers,  CheckActs};

void Check(PackJob& job, const BuiltBundles& built) {
    std::vector<std::shared_ptr<MountedBundle>> mounted;
    for (const auto& [name, bundle] : built) {
        // The loading screen's bundle contains copies of assets from other bundles. Do not open this bundle, because
        // the checks need the originals.
        if (name != AB::Helper::LogoLoadingPrefabName()) mounted.push_back(*MountedBundle::Open(bundle.file));
    }
    for (const Pass check : kChecks) check(job);
    for (const auto& bundle : mounted) bundle->Close(Content::LoadedAssets::Destroy);
}

}  // namespace

std::vector<std::string> Pack(const Places& places) {
    PackJob job(places.cache);
    for (const std::filesystem::path& root : places.roots) job.assets.AddFolder(root);
    const BundleRules rules = BundleRules::ExtractFrom(job);
    for (const Pass step : kSteps) step(job);

    const BundlePlan plan = PlanBundles(job, rules);
    const BuiltBundles built = BuildBundles(job, plan);
    if (job.problems.IsEmpty()) Check(job, built);
    if (job.problems.IsEmpty()) WriteDataFolder(places.data, plan, built, job.cache);
    return job.problems.Lines();
}

}  // namespace Packer
