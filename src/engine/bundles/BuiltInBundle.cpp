/*
 * Opens one bundle from the data folder and keeps it in shared state. Until that succeeds, lookups
 * find nothing, and a failed attempt leaves the state empty so that Open can be called again.
 */
#include "engine/bundles/BuiltInBundle.h"

#include "base/Immortal.h"
#include "engine/bundles/MountedBundle.h"
#include "engine/storage/Folders.h"

namespace {

Immortal<std::shared_ptr<MountedBundle>> gBuiltInBundle;

}  // namespace

Status BuiltInBundle::Open() {
    if (*gBuiltInBundle) return {};
    const auto opened = MountedBundle::Open(Folders::Data() / kName);
    if (!opened) return Failure{opened.Error()};
    *gBuiltInBundle = *opened;
    return {};
}

bool BuiltInBundle::Has(const std::string& path) { return *gBuiltInBundle && (*gBuiltInBundle)->Has(path); }
