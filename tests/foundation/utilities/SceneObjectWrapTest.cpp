/*
 * Tests the static helpers for scene objects on a small tree, which the fixture builds anew for
 * each test. The SceneObjectWrap helpers accept a destroyed object silently and return a neutral
 * value, while those of GameObjectUtil report in the log what is missing. Helpers that work on a
 * whole tree skip its inactive branches.
 */
#include "foundation/utilities/SceneObjectWrap.h"

#include "engine/graphics/Renderer.h"
#include "foundation/utilities/GameObjectUtil.h"
#include "tests/support/EngineTest.h"

namespace {

class SceneObjectWrapTest : public EngineTest {
protected:
    Ref<SceneObject> root = Build(R"({"position": [1, 2, 3], "children": [
        {"name": "on", "position": [1, 0, 0], "components": {"SpriteRenderer": {}}},
        {"name": "off", "active": false, "components": {"SpriteRenderer": {}}}]})");
};

TEST_F(SceneObjectWrapTest, DestroyedObjectsAreIgnored) {
    DestroyNow(root);
    SceneObjectWrap::SetLocalScale(root, 2, 2, 2);
    SceneObjectWrap::PauseAudio(root, true);

    EXPECT_EQ(SceneObjectWrap::GetLocalScale(root), Vector3::Zero());
    EXPECT_EQ(SceneObjectWrap::GetForward(root), Vector3::Forward());
    EXPECT_FALSE(SceneObjectWrap::CloneGameObjectSetTransform(root));
    // Checks all messages and not only errors, so even a warning about the destroyed object would
    // fail here.
    EXPECT_THAT(log.Messages(), testing::IsEmpty());
}

TEST_F(SceneObjectWrapTest, AnObjectMovedToTheRootKeepsItsWorldPosition) {
    const Ref<SceneObject> child = root->Find("on");
    const Ref<SceneObject> clone = SceneObjectWrap::CloneGameObjectSetTransform(child);
    SceneObjectWrap::SetParent(child, nullptr, false);

    // The world position is the root's (1, 2, 3) plus the local (1, 0, 0). It is kept although the
    // last argument is false, because there is no new parent to be relative to.
    EXPECT_EQ(child->LocalPosition(), (Vector3{2, 2, 3}));
    EXPECT_EQ(clone->LocalPosition(), (Vector3{2, 2, 3}));

    SceneObjectWrap::SetParent(child, root, false);
    // With a real parent, false keeps the local position instead, so the object moves: (1, 2, 3) +
    // (2, 2, 3) = (3, 4, 6).
    EXPECT_EQ(child->Position(), (Vector3{3, 4, 6}));
}

TEST_F(SceneObjectWrapTest, InactiveDescendantsAreNotChanged) {
    SceneObjectWrap::SetRenderEnable(root, false);
    GameObjectUtil::SetLayerFromName(root, "UI");

    EXPECT_FALSE(root->Find("on")->GetComponent<Renderer>()->Enabled());
    EXPECT_TRUE(root->Find("off")->GetComponent<Renderer>()->Enabled());
    EXPECT_EQ(root->Find("on")->Layer(), 5);
    // The inactive child stays on layer 0, so whoever activates it later must set its layer and
    // renderer again.
    EXPECT_EQ(root->Find("off")->Layer(), 0);
}

TEST_F(SceneObjectWrapTest, GameObjectUtilLogsWhatIsMissing) {
    GameObjectUtil::SetLayerFromName(root, "Cellar");
    GameObjectUtil::AnimatorPlay(root, "idle");
    EXPECT_FALSE(GameObjectUtil::AnimationIsPlaying(nullptr, "idle"));
    EXPECT_EQ(GameObjectUtil::WorldToUIPoint(nullptr, {5, 5}), Vector2());

    // ElementsAre also compares the order, so the messages must stand in the order of the calls
    // above.
    EXPECT_THAT(log.Errors(), testing::ElementsAre("GameObjectUtil.SetLayerFromName layerName not exist!",
                                                   "GameObjectUtil.AnimatorPlay: the StateAnimator is missing",
                                                   "GameObjectUtil.AnimationIsPlaying: the SceneObject is missing",
                                                   "GameObjectUtil.WorldToUIPoint: the Canvas is missing"));
}

}  // namespace
