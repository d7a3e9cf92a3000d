/*
 * Measures the update of a thousand running act sets, and counts what ten thousand started and
 * cancelled skills leave behind. Both benchmarks work on a BenchStage, which installs a test
 * clock, loads the shipped bundles and creates the two actors that the skills refer to by name.
 * Game time passes only when the stage advances this clock, so it does not depend on the speed of
 * the machine. The first benchmark times the acts alone, while the second runs whole application
 * frames.
 */
#include <benchmark/benchmark.h>

#include "act/actors/ActorMgr.h"
#include "act/harness/BattleTestManager.h"
#include "act/running/ActMgr.h"
#include "engine/loop/Application.h"
#include "engine/object/Census.h"
#include "tests/support/ShippedBundles.h"
#include "tests/support/TestClock.h"
#include "tests/support/act/SmallStage.h"

namespace Qelt::Act {
namespace {

/// The shipped skills and two soldiers, with a test clock.
class BenchStage {
public:
    BenchStage() {
        LoadShippedBundles();
        Test::BattleTestManager::Init();
        ActorMgr::CreateActor("Blue", "Assets/Res/Combat/Models/SizzleBlue.prefab");
        ActorMgr::CreateActor("Red", "Assets/Res/Combat/Models/BrrrRed.prefab")->SetPosition({3, 0, 0});
    }

    ~BenchStage() {
        // The sets and their effects have to end while the test clock is still installed, so the
        // old clock comes back last.
        Clear();
        ActorMgr::DeInit();
        Time::SetClock(before_);
    }

    // Leaves out Application::RunFrame, so that the timed loop covers the acts without the rest of
    // a frame.
    void UpdateActs() {
        clock_.Advance(1.0 / 60);
        Time::BeginFrame();
        ActMgr::Update();
    }

    void RunFrames(int count) {
        for (int frame = 0; frame < count; ++frame) {
            clock_.Advance(0.1);
            Application::RunFrame();
            ActMgr::Update();
        }
    }

    /// Runs frames until all remaining effects are gone.
    void Settle() { RunFrames(150); }

private:
    void Clear() {
        ActMgr::DestroyAllActSet();
        Settle();
    }

    // Must stay above clock_: members are initialized in this order, and Install replaces the
    // clock that is saved here.
    Clock& before_ = Time::CurrentClock();
    TestClock& clock_ = TestClock::Install();
};

/// The sets show effects on a hand, beams and flying bombs.
void FrameOf1000RunningActSets(benchmark::State& state) {
    BenchStage stage;
    const std::string lasting = "time:float=100000|target_actor:string=Red|prefab:string=Assets/Res/Combat/Effects/";
    // The skill is redefined for the whole process, so its acts are kept here and put back at the
    // end.
    const ActDataList swing = ActMgr::GetActSetData("Swing")->AllActData;
    SmallStage::Define(
        "Swing", {SmallStage::MakeAct("ActEffect", "0", lasting + "Chill.prefab|bone:string=Hand|is_attach:bool=true"),
                  SmallStage::MakeAct("ActLinkEffect", "0",
                                      lasting + "Ray.prefab|start_actor:string=Blue|start_bone:string=Hand|"
                                                "target_bone:string=Head"),
                  SmallStage::MakeAct("ActTrackEffect", "0",
                                      lasting + "Bomb.prefab|track_id:string=Arc|start_pos:vector3=-10000,0,0")});
    for (int set = 0; set < 1000; ++set) Test::BattleTestManager::PlayActSet("Swing", {});
    stage.RunFrames(5);
    for (auto _ : state) stage.UpdateActs();
    state.counters["sets"] = static_cast<double>(ActMgr::CountActSets());
    SmallStage::Define("Swing", swing);
}
BENCHMARK(FrameOf1000RunningActSets)->Unit(benchmark::kMicrosecond);

/// Twenty skills start in each frame. Each is cancelled after up to two seconds.
void PlayAndCancel10000Skills(benchmark::State& state) {
    constexpr std::array kSkills{"Swing", "Flash", "Ring", "Arrow", "Bombs", "Beam", "Lightning", "Hail", "Cheer"};
    const ExternalArgs args{{"Caster", "Blue"}, {"Target", "Red"}, {"Next", "Blue"}, {"Flight", "0.4"}};
    BenchStage stage;
    // Plays each skill once before counting, so that assets loaded on first use do not count as
    // left over.
    for (const char* skill : kSkills) Test::BattleTestManager::PlayActSet(skill, args);
    stage.Settle();
    const auto count = [] { return std::pair<double, double>(SmallStage::AllObjects().size(), CountLivingAssets()); };
    const auto [objects, assets] = count();

    for (auto _ : state) {
        constexpr int kSkillCount = 10'000, kAtOnce = 20, kMostFrames = 20;
        for (int first = 0; first < kSkillCount + kAtOnce * kMostFrames; first += kAtOnce) {
            for (int lane = 0; lane < kAtOnce; ++lane) {
                const int number = first + lane;
                if (number < kSkillCount)
                    ActMgr::StartActSet(kSkills[number % kSkills.size()], std::to_string(number), args);
                // Lane 0 cancels the set started one frame ago, and lane 19 the one from twenty
                // frames ago: number 419 cancels 19. In the first frames the result is negative
                // and matches no set. The 400 numbers past the last skill start nothing and only
                // cancel.
                ActMgr::CancelActSet(std::to_string(number - (lane + 1) * kAtOnce));
            }
            stage.RunFrames(1);
        }
        stage.Settle();
    }
    state.counters["objects left"] = count().first - objects;
    state.counters["assets left"] = count().second - assets;
    state.counters["sets left"] = static_cast<double>(ActMgr::CountActSets());
}
BENCHMARK(PlayAndCancel10000Skills)->Unit(benchmark::kMillisecond)->Iterations(1);

}  // namespace
}  // namespace Qelt::Act
