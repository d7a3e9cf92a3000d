#pragma once

#include "engine/maths/Vector3.h"
#include "engine/scene/Component.h"

/// Added to the model of a spawned soldier. The soldier drops from above, with dust and a ring on the ground.
class BirthEffect final : public Component {
public:
    static void Play(SceneObject& model);

    /// Cancels the effect, so that it does not continue when a hidden soldier is shown again.
    void WhenDisabled() override;

private:
    Task Run();
    void Switch(bool on);

    /// The local position of the soldier's picture without the effect.
    Vector3 restingPlace_;
};
