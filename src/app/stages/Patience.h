#pragma once

#include <string>

#include "app/loading/WaitHint.h"
#include "engine/loop/Time.h"

/// How long the player is kept waiting for one step of the login, in real time from its construction.
class Patience {
public:
    /// The label is that of a `WaitHint`.
    explicit Patience(std::string label) : hint_(std::move(label)) {}

    bool RunsOut() const { return waited_.Seconds() > kTimeoutSeconds; }

private:
    static constexpr double kTimeoutSeconds = 10;

    WaitHint hint_;
    Stopwatch waited_;
};
