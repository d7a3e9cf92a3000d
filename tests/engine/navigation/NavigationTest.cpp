/*
 * Lets agents walk over a flat ground and checks where they end up, alone and in crowds of up to
 * 132. `AgentAt` and `Block` place agents, the tests give them destinations and run frames on a
 * controlled clock, and the result is read from the positions of their objects. Agents with a
 * lower `avoidancePriority` are the more important ones. Several tests change or destroy the
 * ground, the parent or other agents in between, because walking must survive that.
 */
#include "engine/loop/Application.h"
#include "engine/loop/Time.h"
#include "engine/navigation/NavigationAgent.h"
#include "engine/navigation/NavigationGround.h"
#include "tests/support/EngineTest.h"

namespace {

using Agents = std::vector<Ref<NavigationAgent>>;

/// Destroys `victim` and adds 200 agents when its own object is moved.
struct Summoner : Component {
    void WhenPlaced() override {
        if (!victim) return;
        // The victim is cleared before it is destroyed, so a further move of this object returns
        // early instead of doing it all again.
        DestroyNow(&std::exchange(victim, nullptr)->Owner());
        // So many new agents make it likely that a container of agents grows while it is being
        // iterated.
        for (int count = 0; count < 200; ++count) SceneObject::Create("Agent")->AddComponent<NavigationAgent>();
    }
    Ref<NavigationAgent> victim;
};

class NavigationTest : public EngineTest {
protected:
    static Ref<NavigationAgent> AgentAt(float x, float z) {
        const Ref<NavigationAgent> agent = SceneObject::Create("Agent")->AddComponent<NavigationAgent>();
        agent->speed = 1.5f;
        agent->JumpTo({x, 0, z});
        return agent;
    }

    /// Creates rows of agents with a distance of 0.4. The first row is at `x`; `behind` is the direction of the other
    /// rows.
    static Agents Block(float x, float behind, int ranks, int files) {
        Agents block;
        // The division gives the row and the remainder the place within it, centred on z = 0. With
        // 11 files, z runs from -2 to 2.
        for (int index = 0; index < ranks * files; ++index)
            block.push_back(AgentAt(x + behind * 0.4f * (index / files), 0.4f * (index % files - files / 2)));
        return block;
    }

    static Vector3 PlaceOf(const Ref<NavigationAgent>& agent) { return agent->Owner().Position(); }
    static float Apart(const Ref<NavigationAgent>& agent, Vector2 point) {
        return Distance(PlaceOf(agent).XZ(), point);
    }

    static float SmallestDistance(const Agents& agents) {
        // Stays infinite for fewer than two agents, so that such a group passes any minimum.
        float smallest = Maths::kInfinity;
        for (size_t first = 0; first < agents.size(); ++first) {
            for (size_t second = 0; second < first; ++second)
                smallest = std::min(smallest, Distance(PlaceOf(agents[first]), PlaceOf(agents[second])));
        }
        return smallest;
    }

    /// Lets two blocks of agents fight: each agent walks to the nearest agent of the other block, and stops near it.
    Agents Clash(int frames, const std::function<void(const Agents&)>& eachFrame = {}) {
        Agents all = Block(-2, -1, 6, 11);
        for (const auto& agent : Block(2.1f, 1, 6, 11)) all.push_back(agent);
        const size_t half = all.size() / 2;
        for (int frame = 0; frame < frames; ++frame) {
            // Each agent decides once in 12 frames, and in each frame another 11 of the 132 do so.
            // Between its decisions an agent walks towards a place that its foe may have left.
            for (size_t index = frame % 12; index < all.size(); index += 12) {
                const auto& agent = all[index];
                const auto distanceTo = [&](const auto& foe) { return Apart(agent, PlaceOf(foe).XZ()); };
                // The first half of the vector is one block and the second half the other, so the
                // span always holds the foes of this agent.
                const auto foe =
                    std::ranges::min(std::span(all).subspan(index < half ? half : 0, half), {}, distanceTo);
                // An agent in reach of its foe gets 5, the mark by which the tests recognise
                // fighters. For the others, the number falls with the distance: 4.1 units give 40
                // - 16 = 24, and the rearmost row starts with 16.
                agent->avoidancePriority = distanceTo(foe) < 0.6f ? 5 : 40 - static_cast<int>(distanceTo(foe) * 4);
                if (distanceTo(foe) < 0.6f)
                    agent->ClearPath();
                else
                    agent->SetDestination(PlaceOf(foe));
            }
            RunFrame();
            if (eachFrame) eachFrame(all);
        }
        return all;
    }

    // The top of the box is at y = 0, and the ground reaches from -15 to 15 in x and from -8 to 8
    // in z.
    Ref<SceneObject> ground = Build(
        R"({"components": {"BoxCollider": {"center": [0, -0.5, 0], "size": [30, 1, 16]}, "NavigationGround": {}}})");
};

TEST_F(NavigationTest, AnAgentWalksAtItsSpeedAboveTheGroundAndStopsShortOfItsDestination) {
    const auto agent = AgentAt(0, 0);
    // The agent was placed at y = 0 but is kept 0.27 above the ground.
    EXPECT_NEAR(PlaceOf(agent).y, 0.27f, 0.001f);
    ASSERT_TRUE(agent->SetDestination({6, 0, 0}));
    EXPECT_FLOAT_EQ(agent->RemainingDistance(), 6);

    RunSeconds(2);
    // Two seconds at a speed of 1.5 are 3 units.
    EXPECT_NEAR(PlaceOf(agent).x, 3, 0.1f);
    EXPECT_NEAR(agent->Velocity().x, 1.5f, 0.01f);

    RunSeconds(3);
    // The walk ends about 0.1 before the destination, which is why other tests accept a distance
    // of 0.11.
    EXPECT_NEAR(PlaceOf(agent).x, 5.9f, 0.03f);
    EXPECT_NEAR(PlaceOf(agent).y, 0.27f, 0.001f);
    EXPECT_FALSE(agent->HasPath());
    // Walking moves the object but does not turn it.
    EXPECT_EQ(agent->Owner().Rotation(), Quaternion::Identity());
}

TEST_F(NavigationTest, AWalkContinuesAfterAStopOrAPause) {
    const auto agent = AgentAt(0, 0);
    agent->SetDestination({2, 0, 0});
    agent->stopped = true;
    RunSeconds(1);
    agent->stopped = false;
    Time::SetScale(0);
    RunSeconds(1);
    // Neither a stopped agent nor one in paused time may move at all, but both must keep the
    // destination for the walk below.
    EXPECT_EQ(PlaceOf(agent).x, 0);

    Time::SetScale(1);
    RunSeconds(2);
    EXPECT_LT(Apart(agent, {2, 0}), 0.11f);
}

TEST_F(NavigationTest, AWalkToAPointBeyondTheGroundEndsAtItsEdge) {
    const auto agent = AgentAt(0, 0);
    agent->SetDestination({100, 0, 0});
    // The walk needs about 10 seconds, so it is over by then and not just cut off.
    RunSeconds(12);
    EXPECT_NEAR(PlaceOf(agent).x, 14.7f, 0.01f);
    EXPECT_FALSE(agent->HasPath());
}

TEST_F(NavigationTest, ADisabledAgentCanBeMovedAnywhereAndReturnsToTheGroundWhenEnabled) {
    const auto agent = AgentAt(0, 0);
    agent->SetEnabled(false);
    agent->JumpTo({1, 3, 2});
    RunFrame();
    // While disabled, the agent is not pulled down to the ground, even after a frame.
    EXPECT_EQ(PlaceOf(agent), (Vector3{1, 3, 2}));
    EXPECT_FALSE(agent->SetDestination({}));

    // The place is 1 unit beyond the edge at z = 8, near enough to be brought back when the agent
    // is enabled.
    agent->JumpTo({4, 0.1f, 9});
    agent->SetEnabled(true);
    EXPECT_TRUE(agent->IsOnGround());
    EXPECT_LT(PlaceOf(agent).z, 8);
    EXPECT_NEAR(PlaceOf(agent).y, 0.27f, 0.001f);
}

TEST_F(NavigationTest, AnAgentIsOffTheGroundWhenItIsFarAwayOrDestroyed) {
    const auto far = AgentAt(0, 50);
    const auto near = AgentAt(0, 0);
    near->SetDestination({5, 0, 0});
    DestroyNow(ground);
    RunFrames(2);
    // At z = 50 the ground is too far away, so the agent stays exactly where it was put, including
    // its height of 0.
    EXPECT_EQ(PlaceOf(far), (Vector3{0, 0, 50}));
    EXPECT_FALSE(far->IsOnGround() || near->IsOnGround() || near->HasPath());
}

TEST_F(NavigationTest, AWalkContinuesIfTheGroundIsDisabledWithinAFrame) {
    const auto agent = AgentAt(0, 0);
    agent->SetDestination({6, 0, 0});
    RunSeconds(1);
    // No frame runs between the two calls, so the agent must not lose its path although the ground
    // was gone for a moment.
    ground->SetActive(false);
    ground->SetActive(true);
    RunSeconds(4);
    EXPECT_LT(Apart(agent, {6, 0}), 0.11f);
}

TEST_F(NavigationTest, MovingTheParentMovesTheAgent) {
    const auto army = SceneObject::Create("Army");
    const auto agent = AgentAt(1, 1);
    agent->Owner().SetParent(army, Keep::World);
    // The parent lifts the agent to y = 0.77, and the next frame brings it back to its height of
    // 0.27 above the ground.
    army->SetPosition({3, 0.5f, 0});
    RunFrame();
    EXPECT_LT(Distance(PlaceOf(agent), {4, 0.27f, 1}), 0.001f);
}

TEST_F(NavigationTest, InvalidNumbersDoNotMoveAgents) {
    // Not-a-number needs its own round: comparisons with it are false, so a check such as `speed
    // <= 0` would let it pass.
    for (const float nonsense : {std::nanf(""), -1.0f, 0.0f}) {
        const auto agent = AgentAt(0, 0);
        agent->speed = agent->radius = nonsense;
        agent->SetDestination({1, 0, 0});
        RunFrames(3);
        agent->speed = 1;
        agent->SetDestination({std::nanf(""), 0, Maths::kInfinity});
        RunFrames(3);
        // The agents of earlier rounds are still at the same spot, and with their invalid radius
        // they must not push this one away.
        EXPECT_EQ(PlaceOf(agent).XZ(), Vector2::Zero());
    }
}

TEST_F(NavigationTest, AgentsContinueIfAComponentAddsAndDestroysOthersWhenOneIsPlaced) {
    // The first agent is placed when it walks, or earlier because it is not on the ground.
    for (const float height : {0.27f, 1.0f}) {
        const Agents row = Block(5, 1, 1, 3);
        for (const auto& agent : row) agent->SetDestination({9, 0, 0});
        row[0]->Owner().SetPosition({5, height, -0.4f});
        // The component is added after the object was moved by hand, so it reacts to the move made
        // by the navigation. The victim is the next agent in the row and vanishes while the agents
        // are being updated.
        row[0]->Owner().AddComponent<Summoner>()->victim = row[1];
        RunFrame();
        EXPECT_FALSE(row[1]);
        // The last agent comes after the destroyed one and must still be moved in the same frame.
        EXPECT_GT(PlaceOf(row[2]).x, 5) << height;
        for (const int index : {0, 2}) DestroyNow(&row[index]->Owner());
    }
    EXPECT_THAT(log.Errors(), testing::IsEmpty());
}

TEST_F(NavigationTest, AWalkerPassesAStandingRowWithoutPushingIt) {
    // With frames of 0.25 seconds a step is 0.375 units long, about the distance between two
    // agents, so a walker could jump into the row or through it if only the end of a step were
    // checked.
    for (const double frameSeconds : {1.0 / 60, 0.25}) {
        Agents all = Block(0, 1, 1, 9);
        // The gaps of the row are 0.4 wide from centre to centre, too narrow for a walker that
        // keeps 0.36, so it has to go around the end.
        const auto walker = all.emplace_back(AgentAt(-2, 0.1f));
        walker->avoidancePriority = 10;
        walker->SetDestination({4, 0, 0});
        for (double seconds = 0; seconds < 8; seconds += frameSeconds) {
            // The clock is advanced by hand, because the length of a frame varies here.
            clock.Advance(frameSeconds);
            Application::RunFrame();
            ASSERT_GT(SmallestDistance(all), 0.32f) << frameSeconds;
        }
        EXPECT_LT(Apart(walker, {4, 0}), 0.11f) << frameSeconds;
        // The walker is more important than the row, but that must not allow it to move standing
        // agents.
        for (int file = 0; file < 9; ++file) EXPECT_LT(Apart(all[file], {0, 0.4f * (file - 4)}), 1e-4f);
        for (const auto& agent : all) DestroyNow(agent);
    }
}

TEST_F(NavigationTest, AWalkToAStandingAgentEndsBesideIt) {
    const auto target = AgentAt(2, 0);
    const auto walker = AgentAt(0, 0);
    walker->SetDestination(PlaceOf(target));
    RunSeconds(3);
    // The centres of two touching agents are 0.36 apart. The destination itself is occupied, so
    // the path must end there instead of being tried for ever.
    EXPECT_LT(Apart(walker, {2 - 0.36f, 0}), 0.03f);
    EXPECT_FALSE(walker->HasPath());
    EXPECT_EQ(PlaceOf(target).XZ(), (Vector2{2, 0}));
}

TEST_F(NavigationTest, TwoOpposingWalkersPassEachOther) {
    // They meet head-on on the same line, so neither side is the obvious one to pass on. The way
    // takes 3.3 seconds, which leaves about one second for the detour.
    const Agents both{AgentAt(-2, 0), AgentAt(2, 0)};
    both[0]->SetDestination({3, 0, 0});
    both[1]->SetDestination({-3, 0, 0});
    RunSeconds(4.5);
    EXPECT_FALSE(both[0]->HasPath() || both[1]->HasPath());
    EXPECT_GT(PlaceOf(both[0]).x, 2.5f);
    EXPECT_LT(PlaceOf(both[1]).x, -2.5f);
}

TEST_F(NavigationTest, OverlappingAgentsSeparateAroundTheMostImportantOne) {
    Agents heap;
    // The agents share one point, so there is no direction between them that could tell where to
    // push.
    for (int count = 0; count < 12; ++count) heap.push_back(AgentAt(0, 0));
    heap[5]->avoidancePriority = 5;
    RunSeconds(4);
    EXPECT_GT(SmallestDistance(heap), 0.34f);
    EXPECT_EQ(PlaceOf(heap[5]).XZ(), Vector2::Zero());

    const uint64_t revision = SceneRevision::placement;
    // Once separated, the agents must come to rest: even a tiny correction in one of these frames
    // would change the revision.
    RunFrames(10);
    EXPECT_EQ(SceneRevision::placement, revision);
}

TEST_F(NavigationTest, FightingAgentsNeitherOverlapNorJitter) {
    std::map<int, std::pair<Vector3, Vector3>> lastPlaceAndStep;
    int reversals = 0;
    float shoved = 0;
    float smallest = Maths::kInfinity;
    const Agents all = Clash(600, [&](const Agents& agents) {
        smallest = std::min(smallest, SmallestDistance(agents));
        for (const auto& agent : agents) {
            auto& [place, step] =
                lastPlaceAndStep.try_emplace(agent.InstanceId(), PlaceOf(agent), Vector3()).first->second;
            const Vector3 now = PlaceOf(agent) - std::exchange(place, PlaceOf(agent));
            // Counts the steps that reverse the previous step, without the tiny ones.
            reversals += std::min(now.Length(), step.Length()) > 0.004f && Angle(now, step) > 120;
            if (agent->avoidancePriority == 5) shoved = std::max(shoved, now.Length());
            step = now;
        }
    });
    EXPECT_GT(smallest, 0.27f);
    EXPECT_LT(shoved, 0.01f);
    EXPECT_LT(reversals, 10);
    // The two front rows have 22 agents together, so more than 44 fighters are possible only if
    // agents from behind have found a way to the foe.
    EXPECT_GT(std::ranges::count_if(all, [](const auto& agent) { return agent->avoidancePriority == 5; }), 44)
        << "the rear rows must walk around the first row";
}

TEST_F(NavigationTest, TheSameClashEndsTheSameWayAgain) {
    std::vector<Vector3> ends[2];
    for (auto& end : ends) {
        for (const auto& agent : Clash(240)) {
            end.push_back(PlaceOf(agent));
            // The second clash must start in an empty scene, or the agents of the first one would
            // be in its way.
            DestroyNow(&agent->Owner());
        }
    }
    // The places must be equal to the last bit. A tolerance would hide small differences that grow
    // over a longer fight.
    EXPECT_TRUE(std::ranges::equal(ends[0], ends[1], [](Vector3 a, Vector3 b) { return Identical(a, b); }));
}

TEST_F(NavigationTest, ARotatedGroundIsReported) {
    // The ground is inactive while it is turned, so it meets the new rotation when it becomes
    // active, and exactly one error is expected.
    ground->SetActive(false);
    ground->SetEulerAngles({0, 30, 0});
    ground->SetActive(true);
    EXPECT_THAT(log.Errors(), testing::ElementsAre(testing::HasSubstr("is rotated")));
}

}  // namespace
