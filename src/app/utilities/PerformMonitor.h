#pragma once

#include <string>

#include "engine/scene/Component.h"

/// Measures the frame rate and the memory use.
class PerformMonitor final : public Component {
public:
    /// The number of frames in the last full second.
    int fps = 0;

    /// A text with the frame rate, the used heap, the reserved heap and the resident memory, in mebibytes.
    std::string GetFPS() const;

private:
    void FirstFrame() override { BeginWindow(); }
    void EachFrame() override;
    void BeginWindow();

    double nextTime_ = 0;
    int frameCount_ = 0;
};
