/*
 * Checks two widgets on objects built from JSON: the animation that flies an object along a curve,
 * and the arrow that stretches towards a target. Time advances through RunSeconds, so positions
 * can be checked in the middle of a flight.
 */
#include "base/Format.h"
#include "engine/ui/UiRect.h"
#include "game/widgets/PlayParabolaAnimation.h"
#include "tests/support/EngineTest.h"

namespace {

class GameWidgetsTest : public EngineTest {
protected:
    // The fields are the JSON object of the component; doubled braces stand for single ones in the
    // format text.
    Ref<PlayParabolaAnimation> Flyer(std::string_view fields) {
        return Build(Format(R"({{"components": {{"PlayParabolaAnimation": {0}}}}})", fields))
            ->GetComponent<PlayParabolaAnimation>();
    }
    Callback<> Arrival() {
        return [this] { ++arrivals; };
    }

    int arrivals = 0;
};

TEST_F(GameWidgetsTest, AFlightIsDelayedCurvedAndArrivesOnce) {
    const auto flyer = Flyer(R"({"Duration": 1, "delayed": 0.5, "OffsetX": 8})");
    // The second call replaces this flight before it has begun, so its callback must not run.
    flyer->BeginPlay({}, {0, 99, 0}, nullptr, false, [] { ADD_FAILURE(); });
    flyer->BeginPlay({}, {0, 10, 0}, nullptr, false, Arrival());
    RunSeconds(0.45);
    EXPECT_EQ(flyer->Owner().Position(), Vector3());
    RunSeconds(0.1);
    // The flight is 0.05 seconds old here. At constant speed it would have covered 0.5 of the 10
    // units, so a value below 0.2 shows that it starts slowly.
    EXPECT_THAT(flyer->Owner().Position().y, testing::AllOf(testing::Gt(0), testing::Lt(0.2f)));
    RunSeconds(0.4);
    EXPECT_LT(flyer->Owner().Position().x, -2);
    RunSeconds(2);
    EXPECT_EQ(flyer->Owner().Position(), (Vector3{0, 10, 0}));
    EXPECT_EQ(arrivals, 1);
}

TEST_F(GameWidgetsTest, AFlightFollowsATargetThatHasMoved) {
    // A Duration of 0 does not mean an instant arrival: the flight still takes between 0.8 and 1.3
    // seconds. It ends at the target's height of 5, not at the 0 passed to BeginPlay.
    const auto flyer = Flyer(R"({"Duration": 0})");
    const auto target = Build(R"({"position": [10, 5, 0]})");
    flyer->BeginPlay({}, {10, 0, 0}, target, false, Arrival());
    RunSeconds(0.8);
    EXPECT_EQ(arrivals, 0);
    RunSeconds(0.5);
    EXPECT_EQ(arrivals, 1);
    EXPECT_EQ(flyer->Owner().Position(), target->Position());
}

TEST_F(GameWidgetsTest, TheArrowReachesTheEdgeOfItsTarget) {
    const auto root = Build(R"({"components": {"UiRect": {}}, "children": [
        {"name": "Target", "components": {"UiRect": {"size": [40, 40]}, "OutSceneVar": {"p_type": "Item", "id": 3}}},
        {"name": "Arrow", "components": {"UiRect": {"size": [8, 1]}, "ArrowController": {"target": "../Target"}}}]})");
    for (const auto& [place, degrees] : {std::pair(Vector2{0, 100}, 180.0f), std::pair(Vector2{100, 0}, 90.0f)}) {
        root->Find("Target")->GetComponent<UiRect>()->SetAnchoredPosition(place);
        RunFrame();
        // The target's centre is 100 away and its edge 20 nearer, half of its size of 40, which
        // leaves a length of 80.
        EXPECT_EQ(root->Find("Arrow")->GetComponent<UiRect>()->Size(), (Vector2{8, 80}));
        EXPECT_NEAR(root->Find("Arrow")->LocalEulerAngles().z, degrees, 0.01);
    }
    EXPECT_THAT(log.Errors(), testing::IsEmpty());
}

}  // namespace
