#pragma once

#include "base/Format.h"
#include "base/Immortal.h"
#include "base/Log.h"
#include "sdk/modules/SDKMgr.h"

namespace Qelt {

/// The base of a module whose feature is used through static functions, such as `SDKLogin::Login`. `Module` defines
/// `kOrder` and `kName`.
template <class Module>
class SDKModule : public SDKBase {
public:
    /// Creates and registers the singleton. Called by a start-up hook in the module's source file.
    static void Bootstrap() {
        BootstrapAnd([] {});
    }

protected:
    SDKModule() : SDKBase(Module::kOrder, Module::kName) {}

    /// Like `Bootstrap`, but then also calls `lastStep`.
    static void BootstrapAnd(void (*lastStep)()) {
        try {
            static Immortal<Module> made;
            instance_ = &*made;
            SDKMgr::RegisterSDK(*instance_);
            lastStep();
        } catch (const std::exception&) {
            Log::Warning(Format("{0} Bootstrap Faild!", Module::kName));
        }
    }

    /// Returns false and logs an error if the module does not exist.
    static bool CheckInst() {
        if (!instance_) Log::Error(NotSupportedText());
        return instance_ != nullptr;
    }

    static std::string NotSupportedText() { return Format("{0} Not Support!", Module::kName); }
    static bool ReachesProviders() { return CheckInst() && !SDKMgr::InEditor(); }

private:
    static inline SDKBase* instance_ = nullptr;
};

}  // namespace Qelt
