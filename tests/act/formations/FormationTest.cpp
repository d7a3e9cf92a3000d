/*
 * Checks how formations are loaded by name, how a controller reacts to a change of formation, and
 * how a builder derives a formation from a scene tree. FormationMgr must be initialised with asset
 * paths before a controller can look up a name.
 */
#include "act/formations/FormationBuilder.h"
#include "act/formations/FormationController.h"
#include "act/formations/FormationMgr.h"
#include "tests/core/resources/BundleStoreTest.h"

namespace {

// Counts the calls of BuildFormation, so tests can see when SetFormation triggers a build.
class DrillSergeant : public Qelt::FormationController {
public:
    void BuildFormation() override { ++builds; }
    int builds = 0;
};

class Formations : public BundleStoreTest {
protected:
    // Copy.asset repeats the name "Wedge" but has no slots, so a test can tell which of the two
    // was kept.
    void SetUp() override {
        Start({{"a.ab",
                {{"Assets/Wedge.asset", R"({"type": "Formation", "fields": {"name": "Wedge", "slotFormations": [
                      {"name": "Tip", "position": [0, 0, 1], "unitsPosition": [[-0.5, 0, 0], [0.5, 0, 0]]}]}})"},
                 {"Assets/Copy.asset", R"({"type": "Formation", "fields": {"name": "Wedge"}})"}}}});
    }
};

TEST_F(Formations, AMissingOrRepeatedFormationIsSkippedAndLogged) {
    // Loading goes on after the missing asset, and the first formation of a name wins. Had the
    // copy replaced it, at(0) below would throw.
    Qelt::FormationMgr::Init({"Assets/Missing.asset", "Assets/Wedge.asset", "Assets/Copy.asset"});
    EXPECT_EQ(Qelt::FormationMgr::GetFormation("Wedge")->slotFormations.at(0).ToString(),
              "[Formation] Tip (0.0, 0.0, 1.0)\n(-0.5, 0.0, 0.0)\n(0.5, 0.0, 0.0)");
    EXPECT_EQ(log.Count("[FormationMgr] Failed to load 'Assets/Missing.asset'"), 1);
    EXPECT_EQ(log.Count("Assets/Copy.asset"), 1);
}

TEST_F(Formations, AControllerBuildsOnlyWhenItsFormationChanges) {
    Qelt::FormationMgr::Init({"Assets/Wedge.asset"});
    const auto sergeant = SceneObject::Create("Troop")->AddComponent<DrillSergeant>();
    sergeant->SetFormation("Wedge");
    // The name is unchanged, so no second build happens.
    sergeant->SetFormation("Wedge");
    EXPECT_EQ(sergeant->builds, 1);
    // An unknown name is logged and leaves the controller without a formation. That is a change
    // too, so BuildFormation runs and must cope with a null CurrentFormation.
    sergeant->SetFormation("Square");
    EXPECT_EQ(sergeant->builds, 2);
    EXPECT_FALSE(sergeant->CurrentFormation());
    EXPECT_THAT(log.Errors(), testing::ElementsAre("[FormationMgr] Formation not 'Square' found."));
}

TEST_F(Formations, ABuilderUsesTheLocalPositionsOfItsChildren) {
    const auto tree =
        Build(R"({"name": "Line", "position": [9, 9, 9], "components": {"FormationBuilder": {}}, "children": [
        {"name": "Front", "position": [0, 0, 2], "children": [{"name": "a", "position": [1, 0, 0]}, {"name": "b"}]},
        {"name": "Rear"}]})");
    // Children become slots and grandchildren become units, each with its local position. The
    // root's (9, 9, 9) and Front's z of 2 therefore do not enter unit "a", which stays at (1, 0,
    // 0).
    const auto formation = tree->GetComponent<Qelt::Utils::FormationBuilder>()->GenerateFormation();
    EXPECT_EQ(formation->name, "Line");
    ASSERT_EQ(formation->slotFormations.size(), 2u);
    EXPECT_EQ(formation->slotFormations[0].ToString(),
              "[Formation] Front (0.0, 0.0, 2.0)\n(1.0, 0.0, 0.0)\n(0.0, 0.0, 0.0)");
    // A child without children of its own still yields a slot, with no units.
    EXPECT_THAT(formation->slotFormations[1].unitsPosition, testing::IsEmpty());
}

}  // namespace
