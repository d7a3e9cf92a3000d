// Battles without graphics. All times are processor times, so that other programs do not affect them.

#include <benchmark/benchmark.h>

#include <ctime>
#include <numeric>
#include <random>

#include "base/Format.h"
#include "base/Immortal.h"
#include "battle/fight/FightManager.h"
#include "battle/levels/GameLevelMgr.h"
#include "battle/scene/GameConfig.h"
#include "engine/device/ProcessMemory.h"
#include "engine/graphics/Camera.h"
#include "engine/graphics/pipeline/Batch.h"
#include "engine/scene/Scenes.h"
#include "tests/support/battle/BattleRunner.h"

namespace {

// Kinds count from 1, and 0 stands for no soldier. Kind 3 becomes army 103001 in the battles of
// each kind, and 103002 to 103004 in the random ones.
constexpr int kKinds = 12;

// The benchmarks share this runner, so each one deploys or fights its own armies and does not rely
// on what the last one left.
Immortal<BattleRunner> gBattleRunner;

// Reads the processor clock of the calling thread. Time spent waiting and work on other threads
// are not in the result.
template <class Work>
double MillisecondsOf(Work work) {
    const auto now = [] {
        timespec time{};
        clock_gettime(CLOCK_THREAD_CPUTIME_ID, &time);
        return time.tv_sec * 1e3 + time.tv_nsec / 1e6;
    };
    const double start = now();
    work();
    return now() - start;
}

/// All kinds of soldiers, nine per cell, against as many enemies.
Practice EvenArmies(int cells) {
    return {.board = MixedBoard(cells, 5), .levelText = MixedLevel(cells * 9, 5), .difficulty = 1, .fullRanks = true};
}

// The result is a number of components, so a single object with three of them adds three.
size_t ObjectsInScene() {
    size_t count = 0;
    for (const Ref<SceneObject>& root : Scenes::Roots())
        count += root->GetComponentsBelow<Component>(Among::All).size();
    return count;
}

/// The argument is the number of cells of the board: 12 are 108 soldiers per side, 49 are 441.
void BattleLogic(benchmark::State& state) {
    // The frames in which most soldiers are still alive.
    constexpr int kBusyFrames = 600;
    for (auto _ : state) {
        state.counters["buildMs"] = MillisecondsOf([&] { gBattleRunner->Deploy(EvenArmies(state.range())); });
        // The first entry covers Start as well as the first frame, so firstMs shows the delay at
        // the beginning of a battle.
        std::vector<double> frames{MillisecondsOf([] {
            gBattleRunner->Start(1);
            gBattleRunner->RunFrame();
        })};
        while (Game::Sprite::Fight::FightManager::I().IsRunning()) {
            // Ends a battle that nobody wins. The limit counts game time, so a slow machine does
            // not reach it sooner.
            if (frames.size() * BattleRunner::kFrameSeconds > 180)
                return state.SkipWithError("the battle lasts over three minutes");
            frames.push_back(MillisecondsOf([] { gBattleRunner->RunFrame(); }));
        }
        const double seconds = frames.size() * BattleRunner::kFrameSeconds;
        state.counters["firstMs"] = frames.front();
        state.counters["worstMs"] = std::ranges::max(frames);
        state.counters["busyMs"] = std::reduce(frames.begin(), frames.begin() + kBusyFrames) / kBusyFrames;
        state.counters["gameSeconds"] = seconds;
        // Above 1 means faster than real time: 60 game seconds computed in 3000 ms give 20.
        state.counters["timesRealTime"] = seconds * 1000 / std::reduce(frames.begin(), frames.end());
        state.counters["restoreMs"] = MillisecondsOf([] { GameLevelMgr::I().GameLevelRecovery(); });
    }
}
BENCHMARK(BattleLogic)->Arg(12)->Arg(49)->Iterations(1)->Unit(benchmark::kMillisecond);

/// The cost of drawing the full battle before rasterizing, with all soldiers visible.
void BattlePicture(benchmark::State& state) {
    gBattleRunner->Deploy(EvenArmies(ArmyConfig::kCellCount));
    const Ref<Camera> camera = SceneObject::Create("Camera")->AddComponent<Camera>();
    camera->orthographic = true;
    camera->orthographicSize = 12;
    camera->fixedAspect = 1;
    camera->Owner().SetEulerAngles(Game::Config::GameConfig::MAIN_CAMERA_DEFAULT_EULER);
    // Forward depends on the rotation, so the angles have to be set first. Moving back 40 along it
    // keeps the point (6.6, 0, 0) on the axis of the view.
    camera->Owner().SetPosition(Vector3{6.6f, 0, 0} - camera->Owner().Forward() * 40);
    gBattleRunner->Start(1);

    Batch batch;
    size_t mostDrawCalls = 0;
    for (auto _ : state) {
        gBattleRunner->RunFrame();
        // The battle's own frame runs before this, so the reported time covers only the filling of
        // the batch.
        const double milliseconds = MillisecondsOf([&] {
            batch.Clear();
            batch.AddEnabledCameras();
        });
        state.SetIterationTime(milliseconds / 1000);
        mostDrawCalls = std::max(mostDrawCalls, batch.List().Runs().size());
    }
    state.counters["mostDrawCalls"] = mostDrawCalls;
    // A camera that stays enabled would be picked up by later calls of AddEnabledCameras.
    DestroyNow(&camera->Owner());
}
BENCHMARK(BattlePicture)->Iterations(900)->UseManualTime()->Unit(benchmark::kMillisecond);

/// Fails if a battle does not end, or if no soldier is hurt for half a minute.
void FightAll(benchmark::State& state, const std::vector<Practice>& battles) {
    float longest = 0;
    float longestLull = 0;
    for (auto _ : state) {
        for (uint32_t seed = 0; seed < battles.size(); ++seed) {
            // The index of a battle is also its seed, so the number in the error message is enough
            // to repeat it.
            const BattleOutcome outcome = gBattleRunner->Fight(battles[seed], seed);
            longest = std::max(longest, outcome.seconds);
            longestLull = std::max(longestLull, outcome.longestLull);
            if (outcome.winner != SpriteCampEnum::CAMP_NONE && outcome.longestLull < 30) continue;
            return state.SkipWithError(Format("battle {0} stalls: {1}", seed, outcome.ToString()).c_str());
        }
    }
    state.counters["longestSeconds"] = longest;
    state.counters["longestLull"] = longestLull;
}

void BattleOfEachKindAgainstEach(benchmark::State& state) {
    std::vector<Practice> battles;
    for (int ours = 1; ours <= kKinds; ++ours) {
        for (int theirs = 1; theirs <= kKinds; ++theirs) {
            // For kind 3 the text becomes a line with 1 and then three lines of 3,3,3, which makes
            // nine enemies of one kind. Our side has the same army in two cells.
            const std::string row = Format("\n{0},{0},{0}", theirs);
            Practice& armies = battles.emplace_back(Practice{.levelText = "1" + row + row + row, .difficulty = 1});
            armies.board[2] = armies.board[4] = 100001 + 1000 * ours;
        }
    }
    FightAll(state, battles);
}
BENCHMARK(BattleOfEachKindAgainstEach)->Iterations(1)->Unit(benchmark::kSecond);

void BattlesAtRandom(benchmark::State& state) {
    // The fixed seed and the plain remainders give the same 200 battles in each run. The standard
    // distributions could differ between libraries.
    std::mt19937 dice(1);
    std::vector<Practice> battles(200);
    for (Practice& armies : battles) {
        const uint32_t share = 1 + dice() % 100;
        // The share is the chance in percent that a place is filled, so the battles range from
        // almost empty to full. A share of 25 fills about a quarter of the places.
        const auto someKind = [&] { return dice() % 100 < share ? 1 + dice() % kKinds : 0; };
        for (int& armyId : armies.board) {
            if (const int kind = someKind()) armyId = 100000 + 1000 * kind + 2 + dice() % 3;
        }
        // Comes after the random choice and overrides it, so that our side has at least one army.
        // The 1 at the start of the level does the same for the enemy.
        armies.board[3] = 101003;
        armies.difficulty = 1;
        armies.levelText = "3\n1";
        // Place 0 is already in the text, so this adds the other 440 of 21 rows with 21 places.
        // Places 21, 42 and so on begin a new row, and the others follow a comma.
        for (int place = 1; place < 21 * 21; ++place)
            *armies.levelText += Format(place % 21 ? ",{0}" : "\n{0}", someKind());
    }
    FightAll(state, battles);
}
BENCHMARK(BattlesAtRandom)->Iterations(1)->Unit(benchmark::kSecond);

/// The same armies fight again and again, as in the game. Growth in the second half means a leak.
void BattlesInARow(benchmark::State& state) {
    // Deploy runs once for all hundred battles, so GameLevelRecovery has to bring the armies back
    // before the next Start. The extra three seconds and the last frame give effects and deletions
    // time to finish before anything is counted.
    const auto fightFifty = [](uint32_t firstSeed) {
        for (uint32_t seed = firstSeed; seed < firstSeed + 50; ++seed) {
            gBattleRunner->Start(seed);
            for (int spawned = 0; spawned < 3; ++spawned) BattleRunner::Spawn(101005, {4, 0, 0});
            gBattleRunner->RunToEnd();
            gBattleRunner->RunSeconds(3);
            GameLevelMgr::I().GameLevelRecovery();
            gBattleRunner->RunFrame();
        }
        return std::pair<double, double>(ObjectsInScene(), ProcessMemory::Measure().heapUsed);
    };
    for (auto _ : state) {
        gBattleRunner->Deploy(EvenArmies(12));
        const auto [components, heap] = fightFifty(0);
        const auto [laterComponents, laterHeap] = fightFifty(50);
        // Whatever the first fifty battles set up once is in both measurements and cancels out.
        // The values are doubles, so a decrease shows as a negative number.
        state.counters["moreComponents"] = laterComponents - components;
        state.counters["moreBytes"] = laterHeap - heap;
    }
}
BENCHMARK(BattlesInARow)->Iterations(1)->Unit(benchmark::kSecond);

}  // namespace
