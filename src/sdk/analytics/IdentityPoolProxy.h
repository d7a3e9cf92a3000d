#pragma once

#include "base/Result.h"
#include "sdk/analytics/IdentityPool.h"
#include "sdk/analytics/TextValueProxy.h"

namespace Qelt {

/// The base of the providers that log in through an identity pool.
class IdentityPoolProxy : public TextValueProxy {
protected:
    static constexpr char kMissingArgument[] = "Some Param is Null!";

    using TextValueProxy::TextValueProxy;

    /// `regions` is "<region>" if the identity service and the event service are in the same region, otherwise
    /// "<identity region>;<event region>".
    static Result<IdentityPool> PoolOf(std::string_view step, const std::string& poolId, const std::string& regions);
    /// Calls `cb` with an error code. Logs `reason` only if `cb` is set.
    static void ReportInitFailure(const SDKResultCallback& cb, const std::string& reason);
};

}  // namespace Qelt
