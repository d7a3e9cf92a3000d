#include "engine/bundles/BuiltInBundle.h"

#include "base/Immortal.h"
#include "engine/bundles/MountedBundle.h"
#include "engine/storage/Folders.h"

namespace {

struct BuiltIn {
    std::shared_ptr<MountedBundle> bundle;
};

}  // namespace

Status BuiltInBundle::Open() {
    if (Immortal<BuiltIn>().bundle) return {};
    const auto opened = MountedBundle::Open(Folders::Data() / kName);
    if (!opened) return Failure{opened.Error()};
    Immortal<BuiltIn>().bundle = *opened;
    return {};
}

bool BuiltInBundle::Has(const std::string& path) {
    return Immortal<BuiltIn>().bundle && Immortal<BuiltIn>().bundle->Has(path);
}
