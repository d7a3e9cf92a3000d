#pragma once

#include "engine/scene/Component.h"
#include "engine/ui/pointer/PointerHandlers.h"

namespace UI {

/// Plays a sound when its object is pressed, even if a control on the object is disabled.
class ClickAudio final : public Component, public PressHandler {
public:
    static void Describe(Fields& fields);
    /// Does nothing if the path is empty or there is no audio manager.
    static void Play(const std::string& assetPath);

    std::string audioAsset;

    void WhenPressed(const PointerEvent&) override { Play(audioAsset); }
};

}  // namespace UI
