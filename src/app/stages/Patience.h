#pragma once

#include <string>

#include "engine/loop/Time.h"

/// How long the player is kept waiting for one step of the login, in real time from its construction.
class Patience {
public:
    /// The label goes on the loading screen if the wait is long enough to be noticed.
    explicit Patience(std::string label) : label_(std::move(label)) {}

    /// Once a frame.
    bool RunsOut();

private:
    std::string label_;
    Stopwatch waited_;
};
