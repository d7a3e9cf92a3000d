#pragma once

#include "base/Result.h"
#include "sdk/analytics/IdentityPool.h"
#include "sdk/analytics/TextValueProxy.h"

namespace Qelt {

/// The base of the providers that sign in through an identity pool.
class IdentityPoolProxy : public TextValueProxy {
protected:
    static constexpr char kMissingArgument[] = "Some Param is Null!";

    using TextValueProxy::TextValueProxy;

    /// `regions` is one region, or that of the identity service, ";" and that of the event service.
    static Result<IdentityPool> PoolOf(std::string_view step, const std::string& poolId, const std::string& regions);
    /// Logs the reason only if there is somebody to tell.
    static void RefuseInit(const SDKResultCallback& cb, const std::string& reason);
};

}  // namespace Qelt
