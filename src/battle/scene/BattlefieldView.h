#pragma once

#include "engine/scene/Component.h"

/// Points the main camera at the battlefield, and lets it see at least a given area on a screen of any shape.
class BattlefieldView final : public Component {
public:
    static void Describe(Fields& fields);

private:
    void WhenCreated() override;
    void LateInFrame() override;

    float leastWidth_ = 9;
    float leastHeight_ = 16;
    float fittedAspect_ = 0;
};
