#include "packer/bundling/BundlePlan.h"

#include "core/resources/manifest/Helper.h"
#include "engine/bundles/BuiltInBundle.h"
#include "packer/bundling/References.h"

namespace Packer {
namespace {

/// True for fonts and shaders. They always ship with the program, so the loading screen's bundle needs no copies of
/// them.
bool IsPartOfProgram(const PackedAsset& asset) {
    return asset.path.starts_with("Fonts/") || asset.path.starts_with("Shaders/");
}

/// Adds to `bundle` a copy of each asset that `asset` uses, directly or indirectly, except fonts and shaders. Copies a
/// single picture instead of its atlas, because atlases are found by name and a copied atlas would conflict with the
/// original.
void CopyReferences(const PackedAsset& asset, const ReferenceMap& references, PlannedBundle& bundle) {
    for (const auto [target, line] : references.at(&asset)) {
        const PackedAsset* copy = target->separate ? target->separate.get() : target;
        if (IsPartOfProgram(*copy) || !bundle.copies.insert(copy).second) continue;
        bundle.assets.emplace(copy->path, copy);
        if (copy == target) CopyReferences(*target, references, bundle);
    }
}

void PlanLoadingScreen(PackJob& job, const BundleRules& rules, const ReferenceMap& references, BundlePlan& plan) {
    const PackedAsset* screen = job.assets.Find(rules.loadingScreen);
    if (!screen) return job.problems.Add(rules.source, "the loading screen " + rules.loadingScreen + " is missing");
    const std::string name = AB::Helper::LogoLoadingPrefabName();
    plan[name].assets.emplace(name, screen);
    CopyReferences(*screen, references, plan[name]);
}

}  // namespace

BundlePlan PlanBundles(PackJob& job, const BundleRules& rules) {
    BundlePlan plan{{BuiltInBundle::kName, {}}};
    if (!rules.isValid) return plan;
    const ReferenceMap references = FindReferences(job.assets);
    for (const auto& [asset, targets] : references) {
        const std::string name = rules.BundleOf(*asset);
        if (name.empty()) {
            job.problems.Add(asset->source, "no folder of " + rules.source + " holds this file");
            continue;
        }
        plan[name].assets.emplace(asset->path, asset);
        for (const auto [target, line] : targets) {
            const std::string needed = rules.BundleOf(*target);
            if (needed == name || needed == BuiltInBundle::kName) continue;
            if (name == BuiltInBundle::kName) {
                job.problems.Add(asset->source, line, "a built-in asset cannot use " + target->path + " of " + needed);
            }
            plan[name].dependencies.insert(needed);
        }
    }
    if (!rules.loadingScreen.empty()) PlanLoadingScreen(job, rules, references, plan);
    return plan;
}

}  // namespace Packer
