/*
 * Searches, changes and measures a small scene with the toolbox functions. One fixture tree, with
 * repeated names and an inactive branch, serves the tests of searching, layers and materials,
 * which compare the paths of the objects found. The later tests convert points with a camera that
 * looks straight down, and restart the application.
 */
#include "core/toolbox/CommonScene.h"

#include "core/toolbox/CommonScreen.h"
#include "engine/loop/Application.h"
#include "engine/ui/canvas/Canvas.h"
#include "foundation/utilities/GameObjectUtil.h"
#include "foundation/utilities/SCommon.h"
#include "tests/support/DrawingTest.h"

namespace {

using namespace Qelt::Common;
using testing::ElementsAre;

class CommonSceneTest : public DrawingTest {
protected:
    std::string PathTo(Ref<SceneObject> found) const { return found ? GetHierarchyPath(*found, root) : "nothing"; }

    // The names "c" and "twin" each occur at two places, so a result shows which one the search
    // met first. As b is inactive, so are c and twin below it.
    Ref<SceneObject> root = Build(R"({"name": "root", "components": {"SpriteRenderer": {}}, "children": [
        {"name": "a", "children": [{"name": "b", "active": false, "children": [
            {"name": "c", "components": {"SpriteRenderer": {}}}, {"name": "twin"}]}]},
        {"name": "twin", "components": {"SpriteRenderer": {}}, "children": [{"name": "c"}]}]})");
};

TEST_F(CommonSceneTest, SearchesDirectChildrenBeforeSubtrees) {
    // "twin" is a direct child and wins over a/b/twin. "c" is no direct child, so the subtree of a
    // is searched before that of twin. A path may start at a deeper level, as b/twin does, but a/c
    // fails because it leaves out b.
    const std::pair<const char*, const char*> cases[] = {
        {"twin", "twin"}, {"c", "a/b/c"}, {"b/twin", "a/b/twin"}, {"root", "nothing"}, {"a/c", "nothing"}};
    for (const auto& [name, path] : cases) EXPECT_EQ(PathTo(FindObjInChild(*root, name)), path) << name;
    // The path is relative to the second argument, and empty for that object itself; without one
    // it starts with the topmost name.
    EXPECT_EQ(PathTo(root), "");
    EXPECT_EQ(GetHierarchyPath(*root->Find("a/b")), "root/a/b");
}

TEST_F(CommonSceneTest, FuzzyPathsSkipLevelsAndFailuresAreLogged) {
    EXPECT_EQ(PathTo(FindChildByPath(root, "a/c")), "a/b/c");
    // With false the levels must match exactly, so the b between a and c makes this fail.
    EXPECT_FALSE(FindChildByPath(root, "a/c", false));
    EXPECT_FALSE(FindChildByPath(nullptr, "a"));
    EXPECT_THAT(log.Errors(), ElementsAre("FindChildByPath root Error path -> a/c\n", "Null root node"));
}

TEST_F(CommonSceneTest, TheRootsOwnComponentComesFirst) {
    // The root has a renderer of its own, which is returned although "c" was asked for. Object a
    // has none, so there the name decides.
    EXPECT_EQ(PathTo(FindComponentInObjChild<Renderer>(*root, "c")->Owner()), "");
    EXPECT_EQ(PathTo(FindComponentInObjChild<Renderer>(*root->Find("a"), "c")->Owner()), "a/b/c");
    // A child named c exists but has no camera, which gives no warning; only the missing d does.
    EXPECT_FALSE(FindComponentInObjChild<Camera>(*root, "c"));
    EXPECT_FALSE(FindComponentInObjChild<Camera>(*root, "d"));
    EXPECT_THAT(log.Texts(LogLevel::Warning), ElementsAre("对象 root 的子对象中，没有找到名为 d 的 Camera 控件."));
}

TEST_F(CommonSceneTest, OnlyTraverseSetLayerIncludesInactiveObjects) {
    // The first call reaches all objects. SetLayer then moves only the active ones to layer 5, and
    // "Cellar" changes nothing.
    TraverseSetLayer(*root, 9);
    SetLayer(root, "UI");
    SetLayer(root, "Cellar");

    EXPECT_EQ(root->Find("twin/c")->Layer(), 5);
    EXPECT_EQ(root->Find("a/b/c")->Layer(), 9);
}

TEST_F(CommonSceneTest, MaterialsAreReplacedBelowTheObjectOnly) {
    // In the order of the tree these belong to root, a/b/c and twin.
    const auto renderers = root->GetComponentsBelow<Renderer>(Among::All);
    const auto materials = [&] {
        return std::vector{renderers[0]->SharedMaterial(), renderers[1]->SharedMaterial(),
                           renderers[2]->SharedMaterial()};
    };
    const Ref<Material> old = Material::Create(nullptr), other = old->Clone(), fresh = old->Clone();
    renderers[0]->SetSharedMaterial(old);
    renderers[1]->SetSharedMaterial(old);
    renderers[2]->SetSharedMaterial(other);

    ReplaceMaterial(*root, old, fresh);
    EXPECT_THAT(materials(), ElementsAre(old, fresh, other));

    renderers[1]->SetSharedMaterial(nullptr);
    // Without an old material, each renderer below the root gets the new one, except where it has
    // none.
    ReplaceMaterial(*root, fresh);
    EXPECT_THAT(materials(), ElementsAre(old, Ref<Material>(), fresh));
}

TEST_F(CommonSceneTest, ConvertsPointsBetweenWorldScreenAndCanvas) {
    // From 10 units above the ground, a view of 90 degrees reaches 10 units to each side of x = 1.
    // Pixel 48 is 16 pixels right of the centre, half of the way to the edge, which gives x = 1 +
    // 5 = 6.
    const Ref<Camera> above = Build(R"({"position": [1, 10, 2], "rotation": [90, 0, 0],
        "components": {"Camera": {"fieldOfView": 90}}})")
                                  ->GetComponent<Camera>();
    const Ref<Canvas> canvas = Build(R"({"components": {"Canvas": {}}})")->GetComponent<Canvas>();
    RunFrame();

    EXPECT_LT(Distance(ScreenPointToWorldXZPlane(*above, {48, 32, 0}, 0), {6, 0, 2}), 1e-3f);
    EXPECT_LT(Distance(WorldToCanvasPoint(*canvas, {6, 0, 2}, *above), {16, 0}), 1e-3f);
    EXPECT_EQ(GameObjectUtil::WorldToUIPoint(canvas, {0, 48}), (Vector2{-32, 16}));
    EXPECT_EQ(ConvertPixelOffsetToWorldOffset({64, -32}, *above), (Vector2{-10, 5}));
    // The point is 11 units to the right, just past the edge at 10. IsOutScreenEx allows a margin,
    // which 13 units downwards exceed.
    EXPECT_TRUE(Qelt::SCommon::IsOutScreen(*above, {12, 0, 2}));
    EXPECT_FALSE(Qelt::SCommon::IsOutScreenEx(*above, {12, 0, 2}));
    EXPECT_TRUE(Qelt::SCommon::IsOutScreenEx(*above, {1, 0, -11}));
}

TEST_F(CommonSceneTest, RestartAppQuitsAndRequestsARestart) {
    RestartApp();

    EXPECT_THAT(log.Errors(), ElementsAre(Format("alarm_manager set time {0}", Time::UtcMilliseconds() + 1000)));
    EXPECT_EQ(Application::Run(), 0);
    EXPECT_TRUE(Application::WantsRestart());
}

}  // namespace
