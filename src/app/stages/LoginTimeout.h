#pragma once

#include <string>

#include "app/loading/WaitHint.h"
#include "net/link/CappedStopwatch.h"

/// The time-out for one step of the login. The time starts when this object is created.
class LoginTimeout {
public:
    /// A `WaitHint` shows `label` on the loading screen.
    explicit LoginTimeout(std::string label) : hint_(std::move(label)) {}

    /// Call this once per frame.
    bool HasTimedOut() {
        waited_.Count();
        return waited_.Total() > kTimeoutMilliseconds;
    }

private:
    static constexpr int64_t kTimeoutMilliseconds = 10'000;

    WaitHint hint_;
    CappedStopwatch waited_;
};
