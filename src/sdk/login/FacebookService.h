#pragma once

#include <optional>
#include <vector>

#include "base/DateTime.h"
#include "base/Format.h"
#include "base/Json.h"
#include "sdk/modules/OutsideService.h"
#include "sdk/modules/SDKResult.h"

namespace Qelt {

/// The interface of the account provider, used by `FBLoginProxy`. Completions are called on the main thread. In this
/// default implementation every request fails.
class FacebookService : public OutsideService<FacebookService> {
public:
    struct AccessToken {
        std::string text;
        DateTime expiration;
        std::string userId;
    };

    struct Application {
        std::string id;
        std::string graphApiVersion;
        /// The address ends with "/".
        std::string graphAddress;
    };

    template <class Outcome>
    using Completion = Callback<const Outcome&>;

    virtual bool IsInitialized() const { return false; }
    virtual void Init(Completion<Status> done, Callback<bool> /*shownChanged*/) { done(NotAvailable()); }
    virtual Application App() const { return {}; }

    virtual bool IsLoggedIn() const { return false; }
    /// An empty list requests the provider's default permissions.
    virtual void LogIn(const std::vector<std::string>& /*permissions*/, Completion<Result<AccessToken>> done) {
        done(NotAvailable());
    }
    virtual void RefreshAccessToken(Completion<Result<AccessToken>> done) { done(NotAvailable()); }
    virtual void LogOut() {}

    virtual void GraphGet(const std::string& /*pathAndQuery*/, Completion<Result<Json>> done) { done(NotAvailable()); }
    /// Requests the link that opened the application.
    virtual void GetAppLink(Completion<Result<std::string>> done) { done(NotAvailable()); }

private:
    static Failure NotAvailable() { return {Format("Facebook is {0}", kServiceNotAvailable)}; }
};

}  // namespace Qelt
