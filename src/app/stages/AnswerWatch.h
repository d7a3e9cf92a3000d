#pragma once

#include <optional>
#include <string>

#include "app/stages/Patience.h"

/// Notices that the answer to a login request will not come: the link is gone, or it has been silent for too long.
class AnswerWatch {
public:
    /// Begins to wait for the answer to `request`, which the log calls by this name.
    void Start(std::string request);

    /// Ends the wait. False for an answer that is not waited for: a second one, or one that is too late.
    [[nodiscard]] bool Accept();

    /// To be asked once a frame. True, once, when it stops waiting in vain; the reason is logged. An answer that has
    /// arrived but is not dispatched yet gets one more frame.
    bool GivesUp();

private:
    std::string request_;
    std::optional<Patience> waiting_;
    bool lastChance_ = false;
};
