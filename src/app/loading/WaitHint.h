#pragma once

#include <string>

#include "engine/tasks/Task.h"

/// Shows on the loading screen what the player is waiting for. If the hint is still visible, the destructor restores
/// the previous label.
class WaitHint {
public:
    /// Shows `label` after a short delay, unless the loading screen shows progress by then.
    explicit WaitHint(std::string label);
    WaitHint(const WaitHint&) = delete;
    WaitHint& operator=(const WaitHint&) = delete;
    ~WaitHint();

    /// Shows `label` at once. Replaces the label of the constructor.
    void Show(std::string label);

private:
    Task ShowLater(std::string label);
    void ReplaceLabel(std::string label);
    bool IsShown() const;

    std::string shown_;
    std::string previous_;
    TaskHandle delay_;
};
