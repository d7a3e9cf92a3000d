#pragma once

#include <thread>
#include <utility>

#include "sdk/dependencies/DependencyService.h"

/// A dependency check that only finishes when the test answers it.
class TestDependencies final : public Qelt::DependencyService {
public:
    void Check(Callback<std::optional<Qelt::DependencyStatus>> done) override {
        ++checks;
        done_ = std::move(done);
    }

    /// Finishes the latest check on another thread and waits for that thread.
    void Answer(std::optional<Qelt::DependencyStatus> status) { std::thread(std::exchange(done_, {}), status).join(); }

    int checks = 0;

private:
    Callback<std::optional<Qelt::DependencyStatus>> done_;
};
