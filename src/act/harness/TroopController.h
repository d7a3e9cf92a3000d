#pragma once

#include "engine/scene/Component.h"

namespace Qelt::Act::Test {

/// In its first frame, this component creates an actor from each child of its object. Each actor gets the name of the
/// child.
class TroopController final : public Component {
public:
    static void Describe(Fields& fields);

    /// Does nothing if no `BattleTestManager` is active.
    void GenerateActor();
    /// Names the children after the troop: "Blue-0", "Blue-1" and so on.
    void NormalizeName();
    /// Moves the troop to the point on the ground that is in the centre of the screen.
    void MoveToViewCenter();
    Ref<SceneObject> GetChild(std::string_view name) const;

    void FirstFrame() override { GenerateActor(); }
};

}  // namespace Qelt::Act::Test
