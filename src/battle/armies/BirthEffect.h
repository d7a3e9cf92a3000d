#pragma once

#include "engine/maths/Vector3.h"
#include "engine/scene/Component.h"

/// On the model of a soldier who was spawned: he pops up out of a ring of light.
class BirthEffect final : public Component {
public:
    /// Plays the birth from its beginning, also on a model that has been born before.
    static void Play(SceneObject& model);

    /// A soldier who is hidden meanwhile must not be born again when he is next shown.
    void WhenDisabled() override;

private:
    Task Run();
    void Switch(bool on);

    /// Where the soldier's picture belongs within the model.
    Vector3 restingPlace_;
};
