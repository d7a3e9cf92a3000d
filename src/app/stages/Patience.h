#pragma once

#include <string>

#include "app/loading/WaitHint.h"
#include "net/link/ListeningTime.h"

/// How long the player is kept waiting for one step of the login, from its construction.
class Patience {
public:
    /// The label is that of a `WaitHint`.
    explicit Patience(std::string label) : hint_(std::move(label)) {}

    /// To be asked once a frame.
    bool RunsOut() {
        waited_.Count();
        return waited_.Total() > kTimeoutMilliseconds;
    }

private:
    static constexpr int64_t kTimeoutMilliseconds = 10'000;

    WaitHint hint_;
    ListeningTime waited_;
};
