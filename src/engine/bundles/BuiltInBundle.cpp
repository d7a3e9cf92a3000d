#include "engine/bundles/BuiltInBundle.h"

#include "base/Immortal.h"
#include "engine/bundles/MountedBundle.h"
#include "engine/storage/Folders.h"

namespace {

Immortal<std::shared_ptr<MountedBundle>> BuiltIn;

}  // namespace

Status BuiltInBundle::Open() {
    if (BuiltIn()) return {};
    const auto opened = MountedBundle::Open(Folders::Data() / kName);
    if (!opened) return Failure{opened.Error()};
    BuiltIn() = *opened;
    return {};
}

bool BuiltInBundle::Has(const std::string& path) { return BuiltIn() && BuiltIn()->Has(path); }
