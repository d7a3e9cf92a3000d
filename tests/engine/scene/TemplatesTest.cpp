/*
 * Checks how scene objects are built from JSON templates and copied, and how the assets behind
 * them are loaded. Door has the kinds of field that the tests need, and its callback records the
 * state in which it ran; Blueprint is an asset that refers to a template. The fixture adds a house
 * with a front and a back door before each test. The tests then copy, include or load templates
 * and look at the doors, the log or the load.
 */
#include "engine/scene/Templates.h"

#include "engine/bundles/BundleWriter.h"
#include "engine/bundles/MountedBundle.h"
#include "engine/content/Content.h"
#include "engine/content/TextAsset.h"
#include "engine/maths/MathsFields.h"
#include "engine/scene/StoredEvent.h"
#include "tests/support/EngineTest.h"

namespace {

using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;
using testing::StartsWith;

class Hinge : public Component {};

class Door : public Component {
public:
    // These names are what the JSON texts look up, so a renamed entry must change there too.
    static void Describe(Fields& fields) {
        fields.Field("width", &Door::width);
        fields.Field("paint", &Door::paint);
        fields.Field("neighbours", &Door::neighbours);
        fields.Field("sign", &Door::sign);
        fields.Field("knocked", &Door::knocked);
        fields.Operation("Open", &Door::Open);
    }

    void AddRequiredComponents(SceneObject& owner) override { owner.GetOrAddComponent<Hinge>(); }
    // Keeps what the callback could see when it ran. A copy not yet under its parent would lack
    // the parent in its path, and one whose fields were not yet set would report width 1.
    void WhenCreated() override { firstSight = Owner().Path() + " " + std::to_string(width); }
    void Open(float degrees) { angle = degrees; }

    int width = 1;
    Color paint;
    std::vector<Ref<Door>> neighbours;
    Ref<TextAsset> sign;
    StoredEvent<> knocked;

    std::string firstSight;
    float angle = 0;
};
REGISTER_TYPE(Door);

class Blueprint : public Asset {
public:
    static void Describe(Fields& fields) { fields.Field("house", &Blueprint::house); }
    Ref<SceneObject> house;
};
REGISTER_TYPE(Blueprint);

class TemplatesTest : public EngineTest {
protected:
    TemplatesTest() {
        AddContent("Assets/Sign.txt", "Welcome");
        // The neighbour and the event target name a child that stands further down in the text,
        // and the sign's path differs in letter case from the added one. Both must still resolve.
        AddContent("Assets/House.prefab", R"({
            "components": {"Door": {"width": 2, "paint": "#FF0000", "neighbours": ["Back"], "sign": "assets/SIGN.txt",
                                    "knocked": [{"target": "Back:Door", "operation": "Open", "argument": 90}]}},
            "children": [{"name": "Back", "components": {"Door": {"width": 3}}}]})");
    }
};

TEST_F(TemplatesTest, CopiesAreCompleteBeforeTheirFirstCallback) {
    const auto house = Content::Load<SceneObject>("Assets/House.prefab");
    const auto copy = Templates::Copy(*house, SceneObject::Create("Street"));
    const auto front = copy->GetComponent<Door>();
    const auto back = copy->Find("Back")->GetComponent<Door>();

    EXPECT_EQ(front->firstSight, "Street/House(Clone) 2");
    EXPECT_EQ(house->GetComponent<Door>()->firstSight, "");
    // The reference must lead to the Back inside the copy, not to the one in the template.
    EXPECT_THAT(front->neighbours, ElementsAre(back));
    EXPECT_EQ(front->sign->Text(), "Welcome");
    EXPECT_EQ(copy->GetComponents<Hinge>().size(), 1u);
    front->knocked.Invoke();
    EXPECT_EQ(back->angle, 90);
    EXPECT_THAT(log.Errors(), IsEmpty());
}

TEST_F(TemplatesTest, CopiesOfSceneObjectsKeepOuterReferencesAndDropListeners) {
    const auto house = Build(R"({"include": "Assets/House.prefab"})");
    const auto back = house->Find("Back")->GetComponent<Door>();
    // One neighbour lies outside the object that is copied and the other is that object itself.
    // The first must stay as it is, the second must become the twin.
    back->neighbours = {house->GetComponent<Door>(), back};
    // A listener added by code must not reach the copy, or the Invoke at the end would fail the
    // test.
    back->knocked.Add([] { FAIL(); });

    const auto twin = Templates::Copy(back->Owner(), {1, 2, 3}, {}, house)->GetComponent<Door>();
    EXPECT_THAT(twin->neighbours, ElementsAre(house->GetComponent<Door>(), twin));
    EXPECT_EQ(twin->Owner().Position(), (Vector3{1, 2, 3}));
    twin->knocked.Invoke();
}

TEST_F(TemplatesTest, IncludedTemplatesCanBeOverriddenFieldByField) {
    // Villa changes only the width, so the red paint still comes from the file. Its Back merges
    // with the included child of that name and Pool is new, which makes two children. Pool names
    // no layer and gets 5 from the root.
    const auto street = Build(R"({"layer": 5, "children": [
        {"name": "Villa", "include": "Assets/House.prefab", "components": {"Door": {"width": 7}},
         "children": [{"name": "Back", "components": {"Door": {"enabled": false}}}, {"name": "Pool"}]}]})");
    const auto front = street->Find("Villa")->GetComponent<Door>();
    EXPECT_EQ(front->width, 7);
    EXPECT_EQ(front->paint, Color::Red());
    EXPECT_EQ(front->neighbours.at(0)->width, 3);
    EXPECT_FALSE(front->neighbours.at(0)->Enabled());
    EXPECT_EQ(street->Find("Villa")->ChildCount(), 2);
    EXPECT_EQ(street->Find("Villa/Pool")->Layer(), 5);
}

TEST_F(TemplatesTest, ErrorsAreLoggedWithFileAndLineAndTheRestIsBuilt) {
    AddContent("Assets/Loop.prefab", R"({"include": "Assets/Loop.prefab"})");
    const std::pair<std::string, std::string> cases[] = {
        {R"("components": {"Dor": {}})", "unknown component \"Dor\""},
        {R"("components": {"Door": {"with": 1}})", "unknown field \"with\""},
        {R"("components": {"Door": {"width": "wide"}})", "expected a whole number"},
        {R"("components": {"Door": {"neighbours": ["Nowhere"]}})", "no Door at \"Nowhere\""},
        {R"("components": {"Door": {"sign": "Assets/House.prefab"}})", "no TextAsset at"},
        {R"("components": {"Door": {"knocked": [{"target": ".", "operation": "Slam"}]}})", "no operation \"Slam\""},
        {R"("components": [])", "expected an object"},
        {R"("children": [7])", "expected an object"},
        {R"("position": [1, 2])", "expected 3 numbers"},
        {R"("include": "Assets/Nothing.prefab")", "no such file"},
        {R"("include": "Assets/Loop.prefab")", "too many nested or repeated includes"},
    };
    for (const auto& [fault, problem] : cases) {
        log.Clear();
        EXPECT_TRUE(Build("{\"children\": [{\n" + fault + "}, {\"name\": \"Sound\"}]}")->Find("Sound"));
        EXPECT_THAT(log.Errors(), ElementsAre(AllOf(StartsWith("Test.prefab:2: "), HasSubstr(problem)))) << fault;
    }
}

TEST_F(TemplatesTest, AssetsAreSharedByPathAndKind) {
    AddContent("Assets/Plan.asset", R"({"type": "Blueprint", "fields": {"house": "Assets/House.prefab"}})");
    AddContent("Assets/Torn.prefab", "{\n\"name\": ");
    const auto load = Content::LoadInBackground("Assets/Plan.asset", &TypeOf<Blueprint>());
    EXPECT_FALSE(load->IsDone());
    load->Finish();

    EXPECT_EQ(load->Loaded().As<Blueprint>()->house, Content::Load("assets/house.PREFAB"));
    EXPECT_FALSE(Content::Load<TextAsset>("Assets/Plan.asset"));
    EXPECT_FALSE(Content::LoadInBackground("Assets/Plan.asset")->IsDone());
    EXPECT_FALSE(Content::Load("Assets/Torn.prefab"));
    // The value is missing on the second line. As this is the sole entry, the refused TextAsset
    // above must have logged nothing.
    EXPECT_THAT(log.Errors(), ElementsAre(StartsWith("Assets/Torn.prefab: line 2")));
}

TEST_F(TemplatesTest, ALoadFailsIfItsBundleIsClosedBeforeTheEnd) {
    BundleWriter writer;
    writer.Add("Assets/Plan.asset", AsBytes(R"({"type": "Blueprint", "fields": {"house": "Assets/Hut.prefab"}})"));
    writer.Add("Assets/Hut.prefab", AsBytes("{}"));
    const auto bundle = MountedBundle::Mount(*BundleFile::FromBytes(SharedBytes::Own(writer.Finish())));
    const auto load = bundle->LoadInBackground("Assets/Plan.asset", nullptr);
    // The load has begun but not finished, so the hut that the plan refers to is out of reach by
    // the time of Finish.
    bundle->Close(Content::LoadedAssets::Destroy);
    load->Finish();
    EXPECT_FALSE(load->Loaded()) << "the plan's house cannot be loaded any more";
    EXPECT_THAT(log.Errors(), IsEmpty());
}

}  // namespace
