/*
 * Checks actors and ActorMgr against a small bundle written inline, with prefabs of a knight, a
 * rock and two eggs. The fixture starts the bundle before it initialises ActorMgr, and tests then
 * create actors by name and prefab path, change them and destroy them. Results are read from the
 * actor, from the scene tree or from the log. Removal of scene objects and asynchronous loading
 * take frames, so many checks come after RunFrame or RunUntil. A Ref turns false once its object
 * is destroyed, which is how tests detect a removed model.
 */
#include "act/actors/ActorMgr.h"
#include "act/actors/ActorSpriteAnim.h"
#include "core/resources/ResourceMgr.h"
#include "engine/animation/StateAnimator.h"
#include "engine/graphics/SpriteRenderer.h"
#include "engine/scene/Scenes.h"
#include "tests/core/resources/BundleStoreTest.h"
#include "ui/input/EventTriggerListener.h"

namespace {

using Qelt::Act::Actor;
using Qelt::Act::ActorMgr;
using testing::ElementsAre;
using enum Qelt::Act::SpeedControlType;

/// Turns the actor "Egg" into a knight when the model is shown, and again when it is hidden.
class HatchingEgg : public Component {
public:
    // GetActor's result is dereferenced unchecked, so an actor named "Egg" must be registered
    // whenever this component is enabled or disabled. Replacing the egg hides it, so WhenDisabled
    // can ask for the knight again while the first ChangeDisplay is still at work.
    void WhenEnabled() override { ActorMgr::GetActor("Egg")->ChangeDisplay("Assets/Knight.prefab"); }
    void WhenDisabled() override { WhenEnabled(); }
};
REGISTER_TYPE(HatchingEgg);

class Actors : public BundleStoreTest {
protected:
    static constexpr char kKnight[] = "Assets/Knight.prefab";
    static constexpr char kRock[] = "Assets/Rock.prefab";

    // The knight prefab is inactive, off the origin, turned by 90 degrees and scaled by 2, so
    // tests can tell which of these an actor resets and which it keeps. Its Cape child has its own
    // animator and renderer, which shows whether a call reaches the whole model. The states "idle"
    // and "guard" share one clip, so clip names and state names differ in number.
    void SetUp() override {
        Start({{"a.ab",
                {{"Assets/stand.clip", R"({"length": 1, "loop": true})"},
                 {"Assets/swing.clip", R"({"length": 0.5})"},
                 {"Assets/Knight.states", R"({"layers": [{"start": "idle", "states": {
                      "idle": {"clip": "Assets/stand.clip"}, "guard": {"clip": "Assets/stand.clip"},
                      "swing": {"clip": "Assets/swing.clip"}}}, {}]})"},
                 {kKnight, R"({"position": [9, 9, 9], "rotation": [0, 90, 0], "scale": [2, 2, 2], "active": false,
                      "components": {"StateAnimator": {"states": "Assets/Knight.states"}, "SpriteRenderer": {}},
                      "children": [{"name": "Cape", "components": {
                          "StateAnimator": {"states": "Assets/Knight.states"}, "SpriteRenderer": {}}}]})"},
                 {"Assets/Egg.prefab", R"({"components": {"HatchingEgg": {}}})"},
                 {"Assets/HiddenEgg.prefab", R"({"active": false, "components": {"HatchingEgg": {}}})"},
                 {kRock, "{}"}}}});
        ActorMgr::Init();
    }

    // Needs at least one model in the cache, so call it after an actor was destroyed with
    // useCache. Child 0 is the wanted model only while nothing else is parked before it.
    static Ref<SceneObject> ParkedModel() { return Scenes::Find("ResourceCache")->Child(0); }

    // Walks down from each root and compares whole names, so "Knight(Clone)" does not match
    // "Knight". Models parked in the cache are counted too.
    static int CountInScene(std::string_view name) {
        int count = 0;
        // The lambda gets itself as a parameter because a variable declared with auto can't be
        // used in its own initialiser.
        const auto visit = [&](const auto& self, const SceneObject& object) -> void {
            count += object.Name() == name;
            for (const Ref<SceneObject>& child : object.Children()) self(self, *child);
        };
        for (const Ref<SceneObject>& root : Scenes::Roots()) visit(visit, *root);
        return count;
    }
};

TEST_F(Actors, AModelIsAtItsNodeAndKeepsItsScale) {
    const auto knight = ActorMgr::CreateActor("Knight", kKnight);
    // The position replaces the prefab's own (9, 9, 9), and the prefab's turn is dropped as well,
    // so the knight faces forward. Its scale of 2 stays.
    knight->SetPosition({1, 0, 2});
    EXPECT_EQ(knight->ActorNode()->Name(), "Knight");
    EXPECT_EQ(knight->internalPosition(), (Vector3{1, 0, 2}));
    EXPECT_EQ(knight->ActorTransform()->Forward(), Vector3::Forward());
    EXPECT_EQ(knight->ModelLocalScale(), Vector3::One() * 2);
    EXPECT_TRUE(knight->IsActive());

    // From (1, 0, 2) the point (5, 0, 2) lies in direction (4, 0, 0), which is right. The zero
    // direction that follows has no heading and must leave this rotation alone.
    knight->SetRotationLookAt({5, 0, 2});
    knight->SetDirection(Vector3::Zero());
    EXPECT_LT(Distance(knight->ActorTransform()->Forward(), Vector3::Right()), 1e-4f);

    knight->SetColor("_Color", Color::Red());
    EXPECT_EQ(knight->FindTransformInChild("Cape")->GetComponent<Renderer>()->Overrides().GetColor(), Color::Red());
    // GetGameObjectComponent finds the model's animator by its type name, while GetComponent does
    // not find it under the same name.
    EXPECT_TRUE(knight->GetGameObjectComponent("StateAnimator"));
    EXPECT_FALSE(knight->GetComponent("StateAnimator"));
    EXPECT_FALSE(knight->AddComponent("Formation"));
}

// The guard's local z of 2 is doubled by the tent's scale, so its world position is (3, 0, 2 * 2)
// = (3, 0, 4). The actor must take over this world position and size and not the local values.
TEST_F(Actors, ASceneObjectBecomesAModelWithItsPositionAndSize) {
    const auto tent = Build(R"({"position": [3, 0, 0], "scale": [2, 2, 2],
                                "children": [{"name": "Guard", "position": [0, 0, 2]}]})");
    const Ref<SceneObject> guard = tent->Find("Guard");
    const auto actor = ActorMgr::CreateActor("Guard", *guard);
    EXPECT_EQ(actor->ActorTransform(), guard);
    EXPECT_EQ(guard->Position(), (Vector3{3, 0, 4}));
    EXPECT_EQ(guard->WorldScale(), Vector3::One() * 2);
    // The name is taken, so the existing actor is returned and no clone may be left in the scene.
    // With the free name "Twin" a separate object is made.
    EXPECT_EQ(ActorMgr::CreateActorClone("Guard", *guard), actor);
    EXPECT_EQ(CountInScene("Guard(Clone)"), 0);
    EXPECT_NE(ActorMgr::CreateActorClone("Twin", *guard)->ActorTransform(), guard);

    // A model that came from a scene object is destroyed even when the cache is asked for.
    ActorMgr::DestroyActor("Guard", /*useCache=*/true);
    RunFrame();
    EXPECT_FALSE(guard);
}

TEST_F(Actors, NamesAreUniqueAndConflictsAreLogged) {
    const auto first = ActorMgr::CreateActor("A", "");
    EXPECT_EQ(first->ActorTransform(), first->ActorNode());
    // A second creation under the same name returns the first actor and logs the conflict; the
    // knight path has no effect.
    EXPECT_EQ(ActorMgr::CreateActor("A", kKnight), first);
    // An actor whose prefab can't be loaded still exists and reports that it is loaded, so a
    // caller can't use IsLoaded to detect the failure.
    EXPECT_TRUE(ActorMgr::CreateActor("B", "Assets/Missing.prefab")->IsLoaded());
    EXPECT_FALSE(ActorMgr::RenameActor("A", "B"));
    EXPECT_FALSE(ActorMgr::RenameActor("C", "D"));
    // The old name is passed straight from the actor being renamed, so RenameActor must still work
    // if that argument refers to the string it changes.
    EXPECT_TRUE(ActorMgr::RenameActor(first->Name(), "C"));
    EXPECT_EQ(ActorMgr::GetActor("C"), first);
    EXPECT_EQ(first->ActorNode()->Name(), "C");
    // The actor is called "C" by now, so the old name is no longer found and is logged.
    ActorMgr::DestroyActor("A");
    ActorMgr::DestroyActor(std::shared_ptr<Actor>());

    for (const char* line :
         {"[ActorMgr] Attempt to create actor with an exist name: A.",
          "[Actor] Failed to load game object 'Assets/Missing.prefab'",
          "[ActorMgr] RenameActor the newName actor B exist.", "[ActorMgr] RenameActor the actor C not exist.",
          "[ActorMgr] Actor 'A' not found.", "[ActorMgr] Actor  is null."}) {
        EXPECT_EQ(log.Count(line), 1) << line;
    }
}

TEST_F(Actors, AModelThatIsLoadedTooLateIsDestroyed) {
    const auto patient = ActorMgr::CreateActor("Patient", kKnight, /*async=*/true);
    const auto held = ActorMgr::CreateActor("Held", kKnight, /*async=*/true);
    const auto changed = ActorMgr::CreateActor("Changed", kKnight, /*async=*/true);
    ActorMgr::CreateActor("Forgotten", kKnight, /*async=*/true);
    Ref<SceneObject> announced;
    // The handler is set after CreateActor and is still called, because an asynchronous load does
    // not finish within that call.
    patient->SetAssetLoadHandler([&](Ref<SceneObject> model) { announced = model; });
    // IsLoaded is already true while the model is on its way, so ActorTransform may be null and
    // has to be checked separately.
    EXPECT_TRUE(patient->IsLoaded() && !patient->ActorTransform());
    ActorMgr::DestroyActor(held);
    ActorMgr::DestroyActor("Forgotten");
    // The rock is requested while the knight is still loading, and the knight that arrives late
    // must not replace it.
    changed->ChangeDisplay(kRock);

    ASSERT_TRUE(RunUntil([&] { return static_cast<bool>(announced); }));
    // The other loads may finish after the announced one, so two more frames let them arrive and
    // be cleared away. Of four requested knights only Patient's remains.
    RunFrames(2);
    EXPECT_EQ(patient->ActorTransform(), announced);
    EXPECT_EQ(changed->ActorTransform()->Name(), "Rock(Clone)");
    EXPECT_EQ(CountInScene("Knight(Clone)"), 1);
}

// The second round shows that the cache can be filled and used again after DestroyAllActors has
// emptied it.
TEST_F(Actors, CachedModelsAreReusedAlsoAfterAllActorsWereDestroyed) {
    for (int round = 0; round < 2; ++round) {
        const auto first = ActorMgr::CreateActor("First", kKnight, false, /*useCache=*/true);
        first->SetScale(Vector3::One() * 3);
        ActorMgr::DestroyActor(first, /*useCache=*/true);
        RunFrame();
        EXPECT_EQ(CountInScene("Knight(Clone)"), 1);
        const Ref<SceneObject> model = ParkedModel();
        EXPECT_FALSE(model->ActiveInHierarchy());

        const auto second = ActorMgr::CreateActor("Second", kKnight, false, /*useCache=*/true);
        EXPECT_EQ(second->ActorTransform(), model);
        // The scale of 3 set by the first actor is gone, and the prefab's 2 is back.
        EXPECT_EQ(second->ModelLocalScale(), Vector3::One() * 2);
        // The first actor has given up its model, so hiding it must not hide the model that the
        // second one now shows.
        first->SetGameObjectActive(false);
        EXPECT_TRUE(model->ActiveInHierarchy());

        ActorMgr::DestroyActor(second, /*useCache=*/true);
        ActorMgr::DestroyAllActors();
        RunFrame();
        EXPECT_FALSE(model);
    }
}

// Each change made through the first actor must be undone on reuse, including those on the Cape
// child and the listener added at run time. The pause has to be undone too, so the animator's
// speed is 1 again.
TEST_F(Actors, AnActorFromTheCacheKeepsNoStateOfThePreviousOne) {
    const auto first = ActorMgr::CreateActor("First", kKnight);
    first->SetColor("_Color", Color::Red());
    first->SetLayer("UI");
    first->SetAnimatorValue("LookAtYaw", 5);
    first->PauseAnimation();
    first->AddGameObjectComponent<Qelt::EventTriggerListener>();
    first->FindTransformInChild("Cape")->SetActive(false);
    ActorMgr::DestroyActor(first, /*useCache=*/true);

    const auto second = ActorMgr::CreateActor("Second", kKnight, /*async=*/false, /*useCache=*/true);
    const Ref<SceneObject> cape = second->FindTransformInChild("Cape");
    EXPECT_NE(cape->GetComponent<Renderer>()->Overrides().GetColor(), Color::Red());
    EXPECT_EQ(cape->Layer(), 0);
    EXPECT_TRUE(cape->IsActiveItself());
    EXPECT_EQ(second->GetAnimatorValue("LookAtYaw"), 0);
    EXPECT_EQ(second->GetGameObjectComponent<StateAnimator>()->speed, 1);
    EXPECT_FALSE(second->GetGameObjectComponent<Qelt::EventTriggerListener>());
}

TEST_F(Actors, ACachedModelThatIsLoadingReachesItsActorOrIsDestroyedWithIt) {
    for (const bool isKept : {true, false}) {
        ActorMgr::CreateActor("First", kKnight);
        ActorMgr::DestroyActor("First", /*useCache=*/true);
        const Ref<SceneObject> model = ParkedModel();
        const auto second = ActorMgr::CreateActor("Second", kKnight, /*async=*/true, /*useCache=*/true);
        if (!isKept) ActorMgr::DestroyActor(second);
        RunFrames(4);
        EXPECT_EQ(static_cast<bool>(model), isKept);
        // If the actor was destroyed, both sides are null; otherwise both are the model taken from
        // the cache.
        EXPECT_EQ(second->ActorTransform().Get(), model.Get());
        ActorMgr::DestroyAllActors();
        RunFrame();
    }
    EXPECT_THAT(log.Errors(), testing::IsEmpty());
}

TEST_F(Actors, AnActorWithoutAModelKeepsItsNodeWhenItGetsAModel) {
    const auto actor = ActorMgr::CreateActor("Empty", "");
    actor->ChangeDisplay(kKnight);
    RunFrame();
    // Without a model the node serves as the actor's transform. The model then becomes a child of
    // that node, so the node itself stays in place.
    EXPECT_EQ(actor->ActorTransform()->Parent(), actor->ActorNode());
    EXPECT_TRUE(actor->HasState("swing"));
}

TEST_F(Actors, AModelMayReplaceItselfWhenItIsShownOrHidden) {
    for (const char* path : {"Assets/Egg.prefab", "Assets/HiddenEgg.prefab"}) {
        const auto actor = ActorMgr::CreateActor("Egg", path);
        RunFrame();
        // The egg and a knight requested twice would show up as extra children, so exactly one
        // child must be left.
        EXPECT_EQ(actor->ActorNode()->ChildCount(), 1) << path;
        EXPECT_EQ(actor->ActorTransform()->Name(), "Knight(Clone)") << path;
        EXPECT_TRUE(actor->HasState("swing")) << path;
        ActorMgr::DestroyActor("Egg");
    }
}

// Code may hold an actor beyond its destruction. Its setters then do nothing, its getters return
// false or zero, and no error is logged.
TEST_F(Actors, TheFunctionsOfADestroyedActorCanStillBeCalled) {
    const auto knight = ActorMgr::CreateActor("Knight", kKnight);
    ActorMgr::DestroyAllActors();
    RunFrame();
    knight->SetActive(true);
    knight->LookAt(Vector3::One());
    knight->PlayAnimation("swing");
    knight->SetLookAtPosition(Vector3::One());
    knight->SetColor("_Color", Color::Red());
    knight->SetLayer("UI");
    EXPECT_FALSE(knight->IsLoaded() || knight->IsPlayingAnimation("swing") || knight->FindTransformInChild("Cape"));
    EXPECT_EQ(knight->GetPosition(), Vector3::Zero());
    EXPECT_THAT(log.Errors(), testing::IsEmpty());
}

TEST_F(Actors, AnAnimationFadesInOnAllAnimatorsOfTheModel) {
    const auto knight = ActorMgr::CreateActor("Knight", kKnight);
    knight->SetAnimation("swing", SCT_CONSTANT, 0.2f, 0.05f);
    EXPECT_TRUE(knight->IsPlayingAnimation("swing") && knight->IsPlayingAnimation("idle"));
    EXPECT_TRUE(knight->IsFadingAnimation());
    RunSeconds(0.5);
    EXPECT_FALSE(knight->IsPlayingAnimation("idle") || knight->IsPlayingAnimation(""));
    // The swing clip lasts 0.5 s, so half a second adds 1.0 to the starting time of 0.2 passed
    // above. The value goes past 1 although the clip does not loop.
    EXPECT_NEAR(knight->GetCurrentNormalizedTime(), 1.2f, 0.04f);
    EXPECT_EQ(knight->FindTransformInChild("Cape")->GetComponent<StateAnimator>()->CurrentState(), "swing");
    // Clip names are listed once per state, so "stand" appears for both "idle" and "guard". The
    // second list has no repeats.
    EXPECT_THAT(knight->GetAnimationNames(), ElementsAre("stand", "stand", "swing"));
    EXPECT_THAT(knight->GetAllAnimationStateNames(), ElementsAre("stand", "swing"));
}

TEST_F(Actors, TheShowTimeScaleAppliesToAllAnimationsAndTwiceToShowTimeAnimations) {
    const auto knight = ActorMgr::CreateActor("Knight", kKnight);
    // A reference to the animator's own field, so each check below reads the current speed.
    const float& speed = knight->GetGameObjectComponent<StateAnimator>()->speed;
    knight->SetSpeedFactor(SCT_SHOW_TIME, 2);
    // Changing the factor does not touch the running idle animation at once. It counts from
    // SetConstSpeed on, giving 2 * 3 = 6. A show-time animation takes the factor twice, 2 * 2 = 4
    // and later 3 * 3 = 9. Pausing and resuming brings the speed back to 1.
    EXPECT_EQ(speed, 1);
    ActorMgr::SetConstSpeed(3);
    EXPECT_EQ(speed, 6);
    knight->SetAnimation("swing", SCT_SHOW_TIME, 0, 0);
    EXPECT_EQ(speed, 4);
    knight->SetSpeedFactor(SCT_SHOW_TIME, 3);
    EXPECT_EQ(speed, 9);
    knight->PauseAnimation();
    knight->ResumeAnimation();
    EXPECT_EQ(speed, 1);
}

TEST_F(Actors, ALookAtPositionSetsYawAndPitchRelativeToTheModel) {
    const auto knight = ActorMgr::CreateActor("Knight", kKnight);
    knight->SetDirection(Vector3::Right());
    // The knight stands at the origin and faces right. The point (0, 1, 1) is a quarter turn to
    // its left, given as 270 and not -90, and as high as it is far, so the pitch is -45. Looking
    // down gives a positive pitch.
    const std::tuple<Vector3, float, float> looks[] = {{{0, 1, 1}, 270, -45}, {{0, -1, -1}, 90, 45}};
    for (const auto& [point, yaw, pitch] : looks) {
        knight->SetLookAtPosition(point);
        EXPECT_NEAR(knight->GetAnimatorValue("LookAtYaw"), yaw, 0.1f);
        EXPECT_NEAR(knight->GetAnimatorValue("LookAtPitch"), pitch, 0.1f);
    }
}

TEST_F(Actors, ASpriteGroupIgnoresIndicesOutOfRange) {
    const auto face = Build(R"({"components": {"SpriteRenderer": {},
        "ActorSpriteAnim": {"m_SpriteGroups": [{"m_SpriteRenderer": "."}]}}})");
    const auto anim = face->GetComponent<Qelt::Act::ActorSpriteAnim>();
    const Ref<Sprite> smile = Qelt::ResourceMgr::DefaultSprite();
    anim->m_SpriteGroups.at(0).m_Sprites = {nullptr, smile};
    // The first pair is valid and sets the smile. The others have a group or sprite index that is
    // too large or negative. Sprite 0 is null, so a wrong group index treated as group 0 would
    // clear the smile.
    for (const auto& [group, sprite] : {std::pair{0, 1}, {1, 0}, {-1, 0}, {0, 2}, {0, -1}})
        anim->SetSpriteGroup(group, sprite);
    EXPECT_EQ(face->GetComponent<SpriteRenderer>()->sprite, smile);
}

}  // namespace
