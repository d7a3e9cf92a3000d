#pragma once

#include "engine/scene/Component.h"

namespace Qelt::Act::Test {

/// Turns the children of its object into actors of their names, in its first frame.
class TroopController final : public Component {
public:
    static void Describe(Fields& fields);

    /// Does nothing while no `BattleTestManager` is active.
    void GenerateActor();
    /// Names the children after the troop: "Blue-0", "Blue-1" and so on.
    void NormalizeName();
    /// To where the middle of the screen shows the ground.
    void MoveToViewCenter();
    Ref<SceneObject> GetChild(std::string_view name) const;

    void FirstFrame() override { GenerateActor(); }
};

}  // namespace Qelt::Act::Test
