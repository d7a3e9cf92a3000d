/*
 * Measures navigation and collisions while two armies walk into each other, and a single ray
 * through the standing armies. In each frame of the clash, LookForEnemies chooses targets for a
 * thirtieth of the soldiers, GiveOrders passes these targets to the agents, and then the agents
 * move and the triggers are updated. The search for enemies belongs to the benchmark and not to
 * the engine, so it runs while the timer is paused.
 */
#include <benchmark/benchmark.h>

#include "engine/loop/Time.h"
#include "engine/navigation/NavigationAgent.h"
#include "engine/navigation/NavigationGround.h"
#include "engine/physics/BoxCollider.h"
#include "engine/physics/Collisions.h"
#include "engine/scene/SceneObject.h"
#include "tests/support/TestClock.h"

namespace {

// At 60 frames per second this is a clash of 15 seconds, in which each soldier gets new orders
// every half second.
constexpr int kFramesOfAClash = 900;
constexpr int kFramesBetweenOrders = 30;

/// Two square armies on the battlefield. Each soldier has an agent and a collider.
class ClashingArmies {
public:
    explicit ClashingArmies(int side) {
        const Ref<SceneObject> ground = SceneObject::Create("Ground", root_);
        ground->AddComponent<BoxCollider>()->size = {30, 0.01f, 16};
        ground->AddComponent<NavigationGround>();
        // Even indices belong to the left army and odd ones to the right. With a side of 10, index
        // 25 is number 12 of the right army, so it stands in rank 1 and file 2, at x = 2.6 + 0.4 =
        // 3 and z = 0.4 * (2 - 5) = -1.2.
        for (int index = 0; index < 2 * side * side; ++index) {
            const Ref<SceneObject> soldier = SceneObject::Create("Soldier", root_);
            const float camp = index % 2 == 0 ? -1 : 1;
            soldier->AddComponent<BoxCollider>()->size = Vector3::One() * 0.3f;
            agents_.push_back(soldier->AddComponent<NavigationAgent>());
            agents_.back()->speed = 1.5f;
            agents_.back()->JumpTo(
                {camp * (2.6f + 0.4f * (index / 2 / side)), 0, 0.4f * (index / 2 % side - side / 2)});
        }
    }
    ~ClashingArmies() { DestroyNow(root_); }

    /// Finds the nearest enemy for the soldiers whose turn it is in this frame.
    void LookForEnemies(int frame) {
        orders_.clear();
        // In frame 31 it is the turn of soldiers 1, 31, 61 and so on. The interval is even, so the
        // soldiers of one frame are all from the same army.
        for (size_t index = frame % kFramesBetweenOrders; index < agents_.size(); index += kFramesBetweenOrders) {
            const Vector3 place = agents_[index]->Owner().Position();
            Vector3 nearest = Vector3::One() * 1000;
            // Starts at 1 for an even index and at 0 for an odd one, so the steps of two visit
            // enemies only.
            for (size_t foe = 1 - index % 2; foe < agents_.size(); foe += 2) {
                const Vector3 other = agents_[foe]->Owner().Position();
                if (Distance(other, place) < Distance(nearest, place)) nearest = other;
            }
            orders_.emplace_back(agents_[index], nearest);
        }
    }

    /// The soldiers walk to their enemies, or stop if they are close enough.
    void GiveOrders() {
        // Uses the places found by the last LookForEnemies, which therefore has to run first in
        // each frame.
        for (const auto& [agent, enemy] : orders_) {
            if (Distance(enemy, agent->Owner().Position()) < 0.6f)
                agent->ClearPath();
            else
                agent->SetDestination(enemy);
        }
    }

private:
    Ref<SceneObject> root_ = SceneObject::Create("Armies");
    std::vector<Ref<NavigationAgent>> agents_;
    std::vector<std::pair<Ref<NavigationAgent>, Vector3>> orders_;
};

/// One frame of paths, steps and triggers, averaged from the march to the densest crowd.
void CrowdOfAgents(benchmark::State& state) {
    // The current clock has to be saved before Install replaces it.
    Clock& before = Time::CurrentClock();
    TestClock& clock = TestClock::Install();
    ClashingArmies armies(static_cast<int>(state.range(0)));
    int frame = 0;
    for (auto _ : state) {
        state.PauseTiming();
        clock.Advance(1.0 / 60);
        Time::BeginFrame();
        armies.LookForEnemies(frame++);
        state.ResumeTiming();
        armies.GiveOrders();
        NavigationAgent::MoveAll();
        Collisions::UpdateTriggers();
    }
    Time::SetClock(before);
}
// The fixed number of iterations makes the average cover the same part of the clash in each run.
// The arguments give 200 and 882 soldiers.
BENCHMARK(CrowdOfAgents)->Arg(10)->Arg(21)->Iterations(kFramesOfAClash)->Unit(benchmark::kMicrosecond);

void CrowdCrossedByARay(benchmark::State& state) {
    const ClashingArmies armies(21);
    // The ray goes through (5, 0, 0), where the soldier in rank 6 and file 10 of the right army
    // stands.
    for (auto _ : state) benchmark::DoNotOptimize(Collisions::NearestHit(Ray::Through({0, 8, -5}, {5, 0, 0})));
}
BENCHMARK(CrowdCrossedByARay)->Unit(benchmark::kMicrosecond);

}  // namespace
