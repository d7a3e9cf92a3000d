/*
 * Builds a stage with two soldiers and drives it in fixed clock steps, each followed by one frame.
 * Acts are put into the set "A", started there and then observed through the scene's objects and
 * the recorded sounds. The constructor ends by marking its newest object, so that objects created
 * later count as leftovers of a test.
 */
#include "tests/support/act/ActTest.h"

#include "act/harness/BattleTestManager.h"
#include "base/Strings.h"
#include "engine/loop/Application.h"

namespace Qelt::Act {

ActTest::ActTest() {
    SmallStage::Ship(store);
    SceneObject::Create("Manager")->AddComponent<Qelt::Act::Test::BattleTestManager>();
    ActMgr::ActSoundPlay() = [this](const std::string& name, float, float) { sounds.push_back(name); };
    blue = SmallStage::AddSoldier("Blue", {10, 0, 0});
    red = SmallStage::AddSoldier("Red", {20, 0, 0});
    Step();
    // Created last, after a frame has run, because IsStageClear takes each object with an id up to
    // this one as initial. This relies on ids that grow with each creation.
    lastFixture_ = SceneObject::Create("Last fixture")->InstanceId();
    log.Clear();
}

void ActTest::Step(int count) {
    for (int step = 0; step < count; ++step) {
        clock.Advance(kStep);
        Application::RunFrame();
    }
}

std::shared_ptr<ActSet> ActTest::Launch(ActDataList acts, ExternalArgs args) {
    Define("A", std::move(acts));
    const std::shared_ptr<ActSet> set = ActMgr::CreateActSet("A", "!", std::move(args));
    ActMgr::AddActSetDrive(set);
    set->Start();
    Step();
    return set;
}

std::shared_ptr<ActSet> ActTest::Begin(const std::string& kind, std::string_view properties) {
    const std::shared_ptr<ActData> act = MakeAct(kind, "0", properties);
    act->StopWhenCancel = true;
    const std::shared_ptr<ActSet> set = Launch({act});
    Step();
    return set;
}

Ref<SceneObject> ActTest::Effect(std::string_view name) {
    for (const Ref<SceneObject>& object : SmallStage::AllObjects()) {
        if (Strings::Contains(object->Name(), name)) return object;
    }
    return nullptr;
}

bool ActTest::IsStageClear() const {
    const auto isFixture = [&](const Ref<SceneObject>& object) { return object->InstanceId() <= lastFixture_; };
    return ActMgr::CountActSets() == 0 && std::ranges::all_of(SmallStage::AllObjects(), isFixture);
}

}  // namespace Qelt::Act
