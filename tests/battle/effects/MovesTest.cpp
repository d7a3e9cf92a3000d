/*
 * Checks the path, duration and end of each kind of flight. A test launches an effect, lets Fly
 * run frames until an arrival is reported, and compares the time, the greatest height and the
 * final position with values worked out by hand. Unless a test moves them, source and target are 4
 * units apart and the speed is 4, so a straight flight takes 1 s. Fly gives up after ten seconds,
 * which is how a flight without an arrival shows.
 */
#include "battle/effects/moves/TSEffectBezierMove.h"
#include "engine/particles/Ribbon.h"
#include "tests/battle/effects/EffectTest.h"

namespace Game::Effect {
namespace {

using EffectMoves = EffectTest;
using testing::ElementsAre;

TEST_F(EffectMoves, EachKindOfMoveHasItsDurationAndHeightAtEachUse) {
    // Each row has the fields, the seconds and the height above the source. A Bezier curve with
    // one control point rises to half that point's height: 2 gives 1. With BezierStandardDistance
    // 2 and a real distance of 4 the points are doubled, so 2 becomes 4 and the height is 2. A
    // negative fixed height still bends upwards.
    const std::tuple<const char*, double, float> cases[] = {
        {R"("FlyType": "LINE")", 1, 0},
        {R"("FlyType": "CURVE", "StartAngle": 30, "LimitAngleClamp": 10)", 1, 0.26f},
        {R"("FlyType": "FIXHEITHTCURVE", "FixHeightCurve_Height": -4)", 1, 4},
        {R"("FlyType": "ANIMATIONCURVE", "animationCurve": [[0, 0], [0.5, 1], [1, 0]], "maxCurveHeight": 3)", 1.97, 3},
        {R"("FlyType": "BEZIER", "PointsList": [{"min": [0, 2, 0.5], "max": [0, 2, 0.5]}])", 1, 1},
        {R"("FlyType": "BEZIER", "BezierStandardDistance": 2, "MTList": [{"tran": ".", "points": [[0, 2, 1]]}])", 1, 2},
        {R"("FlyType": "EJECTION")", 1, 0},
    };
    for (const auto& [fields, seconds, apex] : cases) {
        // Without ignoreColliderBox an ANIMATIONCURVE shot would find no collider to end in and
        // would not arrive.
        const auto shot = Make(std::string(fields) + R"(, "ignoreColliderBox": true)");
        for (int use = 0; use < 2; ++use) {
            Launch(shot);
            const Flight flight = Fly(shot);
            EXPECT_NEAR(flight.seconds, seconds, 0.06) << fields;
            EXPECT_NEAR(flight.apex, apex, 0.03) << fields;
            EXPECT_FALSE(IsShown(shot)) << fields;
        }
    }
}

TEST_F(EffectMoves, AllMovesExceptTheArcOfFixedHeightFollowAMovingTarget) {
    for (const std::string kind : {"LINE", "CURVE", "ANIMATIONCURVE", "BEZIER", "EJECTION", "FIXHEITHTCURVE"}) {
        const auto shot = Make(R"("ignoreColliderBox": true, "FlyType": ")" + kind + '"');
        // The previous kind has moved the target aside, so each one needs the start position
        // again.
        target->SetPosition({0, 1, 4});
        Launch(shot);
        RunSeconds(0.3);
        // The target moves at 0.3 s, well before the arrival, so a shot that aimed only once ends
        // 2 units away from it.
        target->SetPosition({2, 1, 4});
        Fly(shot);
        if (kind == "BEZIER") continue;  // The effect has returned to its start.
        EXPECT_EQ(Distance(shot->Owner().Position(), target->Position()) < 0.1f, kind != "FIXHEITHTCURVE") << kind;
    }
    // Six kinds give five reports, so one of these flights ends without reporting an arrival.
    EXPECT_EQ(reports.size(), 5u);
}

TEST_F(EffectMoves, AnArcOfZeroLengthArrivesAtOnce) {
    target->SetPosition(source->Position());
    const auto shot = Make(R"("FlyType": "FIXHEITHTCURVE")");
    Launch(shot);
    RunFrame();
    EXPECT_THAT(reports, ElementsAre(0));
    // Dividing by the zero length would give NaN, which is equal to nothing and would fail here.
    EXPECT_EQ(shot->Owner().Position(), source->Position());
}

TEST_F(EffectMoves, AFanEndsAtItsRangeWithoutAHitEffect) {
    // The angles in degrees that the paths must take, in the order of MTList. The number of paths
    // alone selects the row.
    const std::vector<float> fans[] = {{-5, 5}, {-5, 5, -15, 15}, {0, -10, 10, -20, 20, -20, 30}};
    for (const std::vector<float>& angles : fans) {
        const auto shot = Make(R"("LimitDis": 6, "IsOnlyCheckDis": true, "MaxCollideDis": 0.01)");
        const auto hit = GiveHitEffect(shot);
        for (size_t path = 0; path < angles.size(); ++path) {
            shot->MTList.push_back({SceneObject::Create("Path", shot->Owner())});
        }
        Launch(shot);
        // The range of 6 units at speed 4 takes 1.5 s. The shot has then passed the target, which
        // is 4 units away.
        EXPECT_NEAR(Fly(shot).seconds, 1.5, 0.05);
        for (size_t path = 0; path < angles.size(); ++path) {
            const Vector3 end = shot->MTList[path].tran->Position();
            // Measures the angle from straight ahead, the z axis. The source is at x = 0 and z =
            // 0, so nothing needs to be subtracted.
            EXPECT_NEAR(std::atan2(end.x, end.z) * Maths::kRadiansToDegrees, angles[path], 0.01);
        }
        EXPECT_FALSE(IsShown(shot) || IsShown(hit));
    }
}

TEST_F(EffectMoves, ABezierMoveIsStraightOnlyForACloseTarget) {
    const auto shot =
        Make(R"("FlyType": "BEZIER", "BezierMinDis": 5, "MTList": [{"tran": ".", "points": [[0, 2, 3]]}])");
    Launch(shot);
    // A distance of 4 is below BezierMinDis 5, so the launch changes FlyType itself. The next
    // launch, over 6 units, must find its way back to the curve.
    EXPECT_EQ(shot->FlyType, FlyEnum::LINE);
    EXPECT_NEAR(Fly(shot).apex, 0, 0.01);

    target = SceneObject::Create("Farther");
    target->SetPosition({0, 1, 6});
    Launch(shot);
    EXPECT_NEAR(Fly(shot).apex, 1, 0.01);
}

TEST_F(EffectMoves, APartOfAShotStartsAtTheShooterAtEachUse) {
    for (const std::string fields : {R"("FlyType": "LINE")", R"("FlyType": "BEZIER", "BezierMinDis": 5)",
                                     R"("FlyType": "BEZIER", "BezierMinDis": 0, "IsRebound": true)"}) {
        const auto shot =
            Make(fields + R"(, "MTList": [{"tran": "Arrow", "points": [[0, 1, 1]]}])", R"({"name": "Arrow"})");
        for (int use = 0; use < 3; ++use) {
            // The shooter stands elsewhere at each use, so a part left where the last flight ended
            // would be noticed.
            source->SetPosition({1.0f * use, 1, 0});
            Launch(shot);
            // Checked before any frame has run, so the launch itself must put the part in place.
            EXPECT_LT(Distance(shot->Owner().Find("Arrow")->Position(), source->Position()), 0.01f) << fields << use;
            Fly(shot);
        }
    }
}

TEST_F(EffectMoves, AllBezierFunctionsReturnTheSamePoints) {
    using Bezier = TSEffectBezierMove;
    const Vector3 points[] = {{0, 0, 0}, {0, 4, 0}, {4, 4, 0}, {4, 0, 8}};
    // At 0.5 the four points weigh 1, 3, 3 and 1 eighths: x = (3 * 4 + 4) / 8 = 2, y = (3 * 4 + 3
    // * 4) / 8 = 3, z = 8 / 8 = 1.
    EXPECT_EQ(Bezier::OnThreeBezier(points, 0.5f), Vector3(2, 3, 1));
    EXPECT_EQ(Bezier::OnTwoBezier(points, 0.5f), Vector3(1, 3, 0));
    EXPECT_EQ(Bezier::OnOneBezier(points, 0.25f), Vector3(0, 1, 0));
    EXPECT_EQ(Bezier::OnDeCasteljau(points, 3, 0, 0.3f), Bezier::OnBezier(points, 0.3f));
    // Three points are too few for this curve, and the result is a zero vector.
    EXPECT_EQ(Bezier::OnThreeBezier(std::span(points).first(3), 0.5f), Vector3());
    EXPECT_EQ(Bezier::OnArrangement(80, 40), 0);
}

TEST_F(EffectMoves, AChainReportsEachWaypointAndSkipsDestroyedOnes) {
    const auto shot = Make(R"("FlyType": "EJECTION")");
    std::vector<Ref<SceneObject>> waypoints;
    for (const float x : {1.0f, 2.0f, 3.0f, 4.0f}) {
        waypoints.push_back(SceneObject::Create("Waypoint"));
        waypoints.back()->SetPosition({x, 1, 0});
    }
    Launch(shot);
    // Replaces the single target with a list of waypoints while the shot is already flying.
    shot->EffectMove().OnSetMTList(waypoints, {}, true);
    DestroyNow(waypoints[2]);
    for (int arrival = 0; arrival < 3; ++arrival) {
        Arm(shot);
        Fly(shot);
    }
    // The indices are positions in the original list, so the destroyed waypoint leaves a gap and
    // the others keep their numbers.
    EXPECT_THAT(reports, ElementsAre(0, 1, 3));
    EXPECT_FALSE(IsShown(shot));
}

TEST_F(EffectMoves, ABeamEndsAtTheMountPointAndReportsItsEndAtTheReset) {
    const auto head = Build(
        R"({"name": "Head", "position": [0, 1, 0], "components": {"MountPoint": {"mountPointType": "HEAD"}}})", target);
    const auto beam = Make(R"("FlyType": "Beam", "IsAutoDestory": true, "AutoDestoryTime": 1, "endMountPoint": "HEAD",
                              "GoBeamLineRendererPrefab": ["Line"], "BeamEndPrefab": "End")",
                           R"({"name": "Line", "components": {"Ribbon": {}}}, {"name": "End"})");
    const auto ribbon = beam->Owner().Find("Line")->GetComponent<Ribbon>();
    const Material& material = ribbon->OwnMaterial();
    Launch(beam);
    // Moving the target after the launch shows that the beam follows it. The mount point, 1 above,
    // comes to (0, 1, 6).
    target->SetPosition({0, 0, 6});
    RunFrames(30);
    EXPECT_THAT(ribbon->points, ElementsAre(source->Position(), head->Position()));
    EXPECT_EQ(beam->BeamEndPrefab->Parent(), head);
    EXPECT_EQ(material.TextureScale(), Vector2(2, 1));
    EXPECT_NEAR(material.TextureOffset().x, -0.5, 0.02);

    // The beam lasts 1 s plus 0.1 s until the reset, and the 30 frames have used 0.5 s of that.
    EXPECT_NEAR(Fly(beam).seconds, 0.6, 0.03);
    // The end piece was attached to the target's mount point. It must return to the beam, or the
    // next use would lack it.
    EXPECT_EQ(beam->BeamEndPrefab->Parent().Get(), &beam->Owner());
}

TEST_F(EffectMoves, ACircleMovesAroundItsSourceAndIsLargerThanTheOneItReplaces) {
    source->AddComponent<MountPoint>()->mountPointType = MountPointEnum::CHEST;
    // Another effect on the same source. It is not a circle, so replacing circles must leave it
    // alone.
    Build(R"({"name": "Die", "components": {"TSEffect1": {}}})", source);
    Ref<TSEffect1> former;
    // Each new circle is 0.5 larger than the one before. The third would be 2 but is held at
    // MaxCircleScale.
    for (const float scale : {1.0f, 1.5f, 1.8f}) {
        const auto circle = Make(R"("FlyType": "CIRCLE", "CircleRadius": 2, "CircleOffset": 0, "MaxCircleScale": 1.8,
                                    "startMountPoint": "CHEST")");
        Launch(circle, Maths::kPi);
        RunFrames(30);
        EXPECT_LT(Distance(circle->Owner().Position(), Vector3(0, 1, 2)), 0.01f);
        EXPECT_EQ(circle->Owner().LocalScale().x, scale);
        // The former circle has been destroyed by now, so its reference is empty. In the first
        // round there was none.
        EXPECT_FALSE(std::exchange(former, circle));
    }
    EXPECT_TRUE(source->Find("Die"));
}

TEST_F(EffectMoves, AnArcEndsInTheTargetsColliderUnlessItIgnoresColliders) {
    const auto shot = Make(R"("FlyType": "ANIMATIONCURVE")");
    const auto hit = GiveHitEffect(shot);
    Launch(shot);
    // Without a collider the arc does not arrive, and Fly stops at its limit.
    EXPECT_GE(Fly(shot).seconds, 10);

    const auto collider = std::make_shared<ColliderComp>();
    collider->Init(target);
    collider->SetUp({0, 1, 0}, {0, -1, 0}, 1);
    shot->EffectCollider().SetCylinderCollider(nullptr, collider);
    Launch(shot);
    EXPECT_NEAR(Fly(shot).seconds, 1.5, 0.06);
    // The collider has a radius of 1, so the shot ends at 4 - 1 = 3. That is also why it needs
    // less than the 1.97 s of the full arc.
    EXPECT_NEAR(hit->Owner().Position().z, 3, 0.06);
}

TEST_F(EffectMoves, ALineStartsWithinItsBirthOffsetRect) {
    const auto shot = Make(R"("birthOffsetRect": [1, 2, 0.5, 0])");
    Launch(shot);
    // The rect begins at x = 1 with a width of 0.5, so x lies between 1 and 1.5. Its height is 0,
    // which makes y exactly 1 + 2 = 3.
    EXPECT_NEAR(shot->Owner().Position().x, 1.25, 0.25);
    EXPECT_FLOAT_EQ(shot->Owner().Position().y, 3);
}

}  // namespace
}  // namespace Game::Effect
