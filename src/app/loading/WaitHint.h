#pragma once

#include <string>

#include "engine/tasks/Task.h"

/// Says on the loading screen what the player is waiting for, once the wait is long enough to be noticed. The label
/// that it covered comes back with its end. It gives way to a download, whose own label says more.
class WaitHint {
public:
    explicit WaitHint(std::string label);
    WaitHint(const WaitHint&) = delete;
    WaitHint& operator=(const WaitHint&) = delete;
    ~WaitHint();

    /// Shows `label` at once, in place of the first.
    void Show(std::string label);

private:
    Task ShowLater(std::string label);
    void Cover(std::string label);
    bool IsShown() const;

    std::string shown_;
    std::string covered_;
    TaskHandle delay_;
};
