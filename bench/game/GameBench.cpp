// The whole game with a test clock. A separate program, because a process can start the game only once.

#include <benchmark/benchmark.h>

#include "base/Immortal.h"
#include "battle/armies/TBaseArmyFormation.h"
#include "engine/device/ProcessMemory.h"
#include "engine/graphics/Graphics.h"
#include "engine/graphics/pipeline/Batch.h"
#include "engine/platform/Input.h"
#include "engine/scene/Scenes.h"
#include "tests/support/game/GameTest.h"

namespace {

/// A player on the home screen with an army of level 9 in each cell of the board.
class Veteran final : public GameTest {
public:
    static constexpr int kArmyLevel = 9;

    Veteran() {
        SavedGame saved{.level = 200};
        // The armies cycle through eleven kinds that are 1000 ids apart, and level 1 has offset 0.
        // Cell 13, for example, gets `kPan` + 2000 + 8.
        for (int posId = 0; posId < 49; ++posId) saved.board[posId] = kPan + 1000 * (posId % 11) + kArmyLevel - 1;
        Start(saved);
        Play(10);
    }

    /// Runs a frame with everything up to the rasterizing.
    void DrawnFrame() {
        RunFrame();
        // The batch is kept between frames, so it is emptied before the cameras add to it. This
        // comes after the frame has run, so that the batch shows the scene's new state.
        batch_.Clear();
        batch_.AddEnabledCameras();
    }

    void GoHomeFromTheBarracks() {
        Tap("CommonTopBar/Root/Return");
        Play(1);
    }

    /// `EndFight` sets the level back to 1, so that each fight is short and the player wins.
    void FightOnce() {
        BeginFight();
        EndFight();
    }

    void BeginFight() {
        OpenBattleScreen();
        Tap("UILevel/Root/Battle/Confirm");
        Tap("UILevel/Root/BattleIn/Spawn");
    }

    void EndFight() {
        if (!PlayUntil([] { return Shows("UISettlement"); }, 200)) throw std::runtime_error("The fight does not end");
        game.LevelData().SetCurrGameLevel(1);
        Tap("UISettlement/Root/Button");
        Play(6);
    }

    using GameTest::board, GameTest::Carry, GameTest::OpenBarracks, GameTest::Play, GameTest::PointOfCell,
        GameTest::RunFrame, GameTest::RunFrames, GameTest::Touch;

private:
    // The test framework's base class requires this method. An empty body makes the class
    // concrete, so that a benchmark can own it without a test runner.
    void TestBody() override {}

    Batch batch_;
};

// All benchmarks here share this one player, so what one of them changes is seen by those after
// it. Those that open another screen therefore return from it at their end.
Immortal<Veteran> gVeteran;

void HomeScreenFrame(benchmark::State& state) {
    Veteran& player = *gVeteran;
    for (auto _ : state) player.DrawnFrame();
}
BENCHMARK(HomeScreenFrame)->Iterations(1200)->Unit(benchmark::kMillisecond);

void FrameOfADragOverAFullBoard(benchmark::State& state) {
    Veteran& player = *gVeteran;
    player.OpenBarracks();
    const Vector2 from = player.PointOfCell(0);
    const Vector2 to = player.PointOfCell(48);
    player.Carry(from, to);
    // The pointer advances by a hundredth of the way in each frame, so the army is over a
    // different place each time.
    for (float share = 0; auto _ : state) {
        Input::Post(PointerInput{PointerInput::Action::Move, Lerp(from, to, Maths::BackAndForth(share += 0.01f, 1))});
        player.DrawnFrame();
    }
    // Drops the army on the cell it was taken from.
    player.Touch(PointerInput::Action::Release, from);
    player.GoHomeFromTheBarracks();
}
BENCHMARK(FrameOfADragOverAFullBoard)->Iterations(600)->Unit(benchmark::kMillisecond);

void MergeWithItsSaves(benchmark::State& state) {
    Veteran& player = *gVeteran;
    for (auto _ : state) {
        state.PauseTiming();
        for (const int posId : {0, 1}) {
            // A merge uses up its pair, so each pass puts two equal armies into cells 0 and 1. The
            // saved game would not do, since its first two cells hold different kinds.
            player.board.GetMatrixByPosId(posId)->CreatNewActor(kPan + Veteran::kArmyLevel - 1, posId,
                                                                /*isCreat=*/true);
        }
        player.DrawnFrame();
        state.ResumeTiming();
        // Without this check, a refused merge would be counted as a very fast one.
        if (!player.board.SynthesisMatrix(0, 1)) return state.SkipWithError("the merge was refused");
    }
}
BENCHMARK(MergeWithItsSaves)->Iterations(200)->Unit(benchmark::kMillisecond);

/// Growth in the second half means a leak. Leaked timers are visible in the heap.
void ReportGrowthOfSecondHalf(benchmark::State& state, const std::function<void()>& playHalf) {
    const auto measure = [&] {
        playHalf();
        double components = 0;
        // Both figures are returned as doubles, so that a later decrease gives a negative
        // difference instead of wrapping around.
        for (const auto& root : Scenes::Roots()) components += root->GetComponentsBelow<Component>(Among::All).size();
        return std::pair<double, double>(components, ProcessMemory::Measure().heapUsed);
    };
    for (auto _ : state) {
        const auto [components, heap] = measure();
        const auto [laterComponents, laterHeap] = measure();
        state.counters["moreComponents"] = laterComponents - components;
        state.counters["moreBytes"] = laterHeap - heap;
    }
}

/// Includes the rasterizing of a picture of 720x1280 pixels.
void WholeFrames(benchmark::State& state) {
    Graphics::SetDrawingEachFrame(true);
    Veteran& player = *gVeteran;
    // These frames are not timed, so that one-time work after switching the drawing on stays out
    // of the result.
    player.RunFrames(30);
    for (auto _ : state) player.RunFrame();
    // The switch is global, so it is reset. Otherwise later benchmarks would include the
    // rasterizing too.
    Graphics::SetDrawingEachFrame(false);
}

void HomeScreenWithItsRasterizing(benchmark::State& state) { WholeFrames(state); }

void FightWithItsRasterizing(benchmark::State& state) {
    Veteran& player = *gVeteran;
    player.BeginFight();
    WholeFrames(state);
    player.EndFight();
}

void AsWholeFrames(benchmark::internal::Benchmark* run) {
    // Counts the processor time of the whole process. By default only the main thread's time would
    // be reported, without the work of other threads.
    run->MeasureProcessCPUTime()->Iterations(300)->Unit(benchmark::kMillisecond);
}
BENCHMARK(HomeScreenWithItsRasterizing)->Apply(AsWholeFrames);
BENCHMARK(FightWithItsRasterizing)->Apply(AsWholeFrames);

void AnHourAtHome(benchmark::State& state) {
    // Each half plays 1800 seconds, and two halves make the hour.
    ReportGrowthOfSecondHalf(state, [] { gVeteran->Play(1800); });
}
BENCHMARK(AnHourAtHome)->Iterations(1)->Unit(benchmark::kSecond);

void AHundredFightsThroughTheScreens(benchmark::State& state) {
    Veteran& player = *gVeteran;
    // Leaves armies only in cells 0 to 6. The board stays like this, so this benchmark is
    // registered last, after those that need a full board.
    for (int posId = 7; posId < 49; ++posId) player.board.FormationToBag(posId);
    ReportGrowthOfSecondHalf(state, [&] {
        for (int fight = 0; fight < 50; ++fight) player.FightOnce();
    });
}
BENCHMARK(AHundredFightsThroughTheScreens)->Iterations(1)->Unit(benchmark::kSecond);

}  // namespace
