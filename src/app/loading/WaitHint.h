#pragma once

#include <string>

#include "engine/tasks/Task.h"

/// Shows on the loading screen what the player is waiting for, after a short delay. The destructor restores the
/// previous label. Does not replace the label of a running download.
class WaitHint {
public:
    explicit WaitHint(std::string label);
    WaitHint(const WaitHint&) = delete;
    WaitHint& operator=(const WaitHint&) = delete;
    ~WaitHint();

    /// Shows `label` at once, instead of the first label.
    void Show(std::string label);

private:
    Task ShowLater(std::string label);
    void ReplaceLabel(std::string label);
    bool IsShown() const;

    std::string shown_;
    std::string previous_;
    TaskHandle delay_;
};
