#pragma once

#include "app/boot/ResourceBoot.h"
#include "engine/scene/Component.h"

/// The component of the first scene that starts the base services and drives them in every frame.
class Boot final : public Component {
private:
    void WhenCreated() override;
    void FirstFrame() override;
    void EachFrame() override;
    void LateInFrame() override;

    ResourceBoot resources_{ResourceBoot::Build::Demo};
};
