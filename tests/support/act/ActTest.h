#pragma once

#include "act/actors/ActorMgr.h"
#include "act/running/ActMgr.h"
#include "tests/support/EngineTest.h"
#include "tests/support/act/SmallStage.h"

namespace Qelt::Act {

using SmallStage::Define;
using SmallStage::MakeAct;

/// The `SmallStage` with two soldiers, driven in steps of an eighth of a second, which add up exactly.
class ActTest : public EngineTest {
protected:
    static constexpr double kStep = 0.125;

    ActTest();

    void Step(int count = 1);
    void StepSeconds(double seconds) { Step(static_cast<int>(seconds / kStep)); }

    /// Starts the set "A" with these acts under the cookie "!". It has joined, but has had no update.
    std::shared_ptr<ActSet> Launch(ActDataList acts, ExternalArgs args = {});
    /// Launches one act, which has been started but not updated, and stops when the set is cancelled.
    std::shared_ptr<ActSet> Begin(const std::string& kind, std::string_view properties);

    /// The effect, shown or hidden, that was made of "Assets/NAME.prefab".
    static Ref<SceneObject> Effect(std::string_view name);
    /// No set is left, and no object but those that were there at first.
    bool IsStageClear() const;

    TemporaryFolder store;
    /// A soldier at (10, 0, 0).
    std::shared_ptr<Actor> blue;
    /// A soldier at (20, 0, 0).
    std::shared_ptr<Actor> red;
    /// The names that the sound callback was given.
    std::vector<std::string> sounds;

private:
    int lastFixture_ = 0;
};

}  // namespace Qelt::Act

MATCHER_P(IsAt, position, "") {
    const Vector3 actual = arg->Position();
    *result_listener << "it is at " << Qelt::MixedValue::ToString(actual);
    return Distance(actual, position) < 1e-3f;
}
