#pragma once

#include "act/actors/ActorMgr.h"
#include "act/running/ActMgr.h"
#include "tests/support/EngineTest.h"
#include "tests/support/act/SmallStage.h"

namespace Qelt::Act {

using SmallStage::Define;
using SmallStage::MakeAct;

/// The `SmallStage` with two soldiers. Runs in steps of an eighth of a second, which can be added without rounding
/// errors.
class ActTest : public EngineTest {
protected:
    static constexpr double kStep = 0.125;

    ActTest();

    void Step(int count = 1);
    void StepSeconds(double seconds) { Step(static_cast<int>(seconds / kStep)); }

    /// Starts the set "A" with these acts and the cookie "!". The set is added but not updated yet.
    std::shared_ptr<ActSet> Launch(ActDataList acts, ExternalArgs args = {});
    /// Starts one act, which is not updated yet and stops when its set is cancelled.
    std::shared_ptr<ActSet> Begin(const std::string& kind, std::string_view properties);

    /// Finds the effect that was created from "Assets/NAME.prefab", visible or hidden.
    static Ref<SceneObject> Effect(std::string_view name);
    /// True if no set is running and only the initial objects are left.
    bool IsStageClear() const;

    TemporaryFolder store;
    /// A soldier at (10, 0, 0).
    std::shared_ptr<Actor> blue;
    /// A soldier at (20, 0, 0).
    std::shared_ptr<Actor> red;
    /// The names passed to the sound callback.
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
