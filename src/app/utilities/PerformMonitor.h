#pragma once

#include <string>

#include "engine/scene/Component.h"

/// Counts frames, for a developer who places it in a scene.
class PerformMonitor final : public Component {
public:
    /// The frames of the last window of at least a second.
    int fps = 0;

    /// The frame rate, then the used heap, the reserved heap and the resident memory in mebibytes.
    std::string GetFPS() const;

private:
    void FirstFrame() override { BeginWindow(); }
    void EachFrame() override;
    void BeginWindow();

    double nextTime_ = 0;
    int frameCount_ = 0;
};
