#include "engine/loop/Time.h"
#include "engine/scene/SceneObject.h"
#include "tools/map/SquadFigures.h"

/// Lets the soldier below it walk around the origin of its parent, clockwise as seen from above, at a constant
/// distance. Has no header, because only templates use it.
class Patrol final : public Component {
private:
    static constexpr float kDegreesPerSecond = 28;

    void EachFrame() override {
        const Vector3 place = Quaternion::Euler({0, kDegreesPerSecond * Time::Delta(), 0}) * Owner().LocalPosition();
        Owner().SetLocalPosition(place);
        Owner().GetComponent<Qelt::Map::SquadFigures>()->Face(Cross(Vector3::Up(), place));
    }
};

REGISTER_TYPE(Patrol);
