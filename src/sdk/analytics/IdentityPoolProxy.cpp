/*
 * Builds the identity pool from text arguments and reports failed starts for the derived
 * providers.
 */
#include "sdk/analytics/IdentityPoolProxy.h"

#include "base/Strings.h"
#include "core/log/D.h"
#include "sdk/modules/SDKMgr.h"

namespace Qelt {

Result<IdentityPool> IdentityPoolProxy::PoolOf(std::string_view step, const std::string& poolId,
                                               const std::string& regions) {
    if (!SDKMgr::Root()) return Failure{Format("{0} needs the object SDKRoot, which does not exist", step)};
    if (poolId.empty() || regions.empty()) return Failure{kMissingArgument};
    // Example: "a;b" gives the identity region "a" and the service region "b". With "a" alone, the
    // first and last names are the same, so both regions are "a".
    const std::vector<std::string_view> names = Strings::Split(regions, ';');
    if (names.size() > 2) return Failure{"regs == null || regs.Length != 2!"};
    return IdentityPool{poolId, std::string(names.front()), std::string(names.back())};
}

// `reason` goes only to the log; the callback gets just the error code.
void IdentityPoolProxy::ReportInitFailure(const SDKResultCallback& cb, const std::string& reason) {
    if (cb) D::Error(reason);
    cb(SDKResultCode::Error, "", {});
}

}  // namespace Qelt
