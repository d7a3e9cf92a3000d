#pragma once

#include <optional>
#include <string>

#include "app/stages/LoginTimeout.h"

/// Waits for the answer to a login request. The wait fails if the connection is lost, or after a time-out.
class AnswerWatch {
public:
    /// Starts the wait. `request` is the name of the request for the log.
    void Start(std::string request);

    /// Call this when the answer arrives. Returns false if the answer must be ignored, because the wait has already
    /// finished or failed.
    [[nodiscard]] bool Accept();

    /// Call this once per frame. When the wait has failed, logs the reason and returns true once. Reports a failure one
    /// frame late, because an answer that has already arrived may not be dispatched yet.
    bool HasFailed();

private:
    std::string request_;
    std::optional<LoginTimeout> timeout_;
    bool failedLastFrame_ = false;
};
