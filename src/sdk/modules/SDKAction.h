#pragma once

#include <any>
#include <functional>

namespace Qelt {

/// An action that `SDKMgr` runs on the main thread.
struct SDKAction {
    std::function<void(const std::any& userData)> mAction;
    std::any mUserData;

    void Run() const {
        if (mAction) mAction(mUserData);
    }
};

}  // namespace Qelt
