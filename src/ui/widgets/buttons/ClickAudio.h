#pragma once

#include "engine/scene/Component.h"
#include "engine/ui/pointer/PointerHandlers.h"

namespace UI {

/// Plays a sound when its object is pressed, even if a control there is switched off.
class ClickAudio final : public Component, public PressHandler {
public:
    static void Describe(Fields& fields);
    /// Silent for an empty path, and where there is no audio manager.
    static void Play(const std::string& assetPath);

    std::string audioAsset;

    void WhenPressed(const PointerEvent&) override { Play(audioAsset); }
};

}  // namespace UI
