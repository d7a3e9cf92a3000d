#include "engine/loop/Time.h"
#include "engine/scene/SceneObject.h"
#include "tools/map/SquadFigures.h"

/// Moves its object in a circle around the parent's origin, clockwise as seen from above, and turns the object's
/// soldier to the walking direction.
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
