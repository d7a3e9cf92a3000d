/*
 * Checks shipped soldier prefabs by playing their animations and comparing bone positions with the
 * sprite on show. Soldiers are created through ActorMgr, turned or animated, and measured after a
 * frame has run.
 */
#include "act/actors/ActorMgr.h"
#include "engine/graphics/SpriteRenderer.h"
#include "tests/support/EngineTest.h"
#include "tests/support/ShippedBundles.h"

namespace {

class SoldierModels : public EngineTest {
protected:
    SoldierModels() { LoadShippedBundles(); }

    // The model's name is both the actor's name and the prefab's file name, so casting one model
    // twice in a test would return the same actor.
    static std::shared_ptr<Qelt::Act::Actor> Cast(const std::string& model) {
        return Qelt::Act::ActorMgr::CreateActor(model, "Assets/Res/Combat/Models/" + model + ".prefab");
    }
};

TEST_F(SoldierModels, BonesMoveWhenTheFrameChangesAndStayInsideIt) {
    const auto soldier = Cast("BucklerBlue");
    const auto figure = soldier->GetComponentInChildren<SpriteRenderer>();
    const Ref<SceneObject> hand = soldier->FindTransformInChild("Hand");
    for (const char* motion : {"idle", "move", "fight", "cheer"}) {
        soldier->SetAnimation(motion, Qelt::Act::SpeedControlType::SCT_CONSTANT, 0, 0);
        std::map<std::string, Vector3> handByFrame;
        // Eighteen steps of 0.013 s cover about 0.23 s of each motion, enough to show its first
        // two frames.
        for (int frame = 0; frame < 18; ++frame) {
            clock.Advance(0.013);
            RunFrame();
            // emplace keeps the position stored when a sprite was first seen, so later frames with
            // that sprite are compared with it. The hand may thus move only together with the
            // sprite.
            const Vector3 firstSeen = handByFrame.emplace(figure->sprite->Name(), hand->Position()).first->second;
            EXPECT_LT(Distance(hand->Position(), firstSeen), 0.01f) << figure->sprite->Name();
            for (const char* bone : {"Hand", "Head"})
                EXPECT_TRUE(figure->WorldBounds().Contains(soldier->FindTransformInChild(bone)->Position())) << bone;
        }
        // at() throws if the motion never showed the sprite of that name, so the test also fails
        // when a frame is skipped.
        const Vector3 first = handByFrame.at(motion + std::string("_1"));
        EXPECT_NE(first, handByFrame.at(motion + std::string("_2")));
    }
    // The last motion, "cheer", must end and return to "idle" by itself.
    RunSeconds(1.5);
    EXPECT_TRUE(soldier->IsPlayingAnimation("idle"));
}

TEST_F(SoldierModels, ASoldierPointsItsWeaponInItsDirection) {
    for (const auto& [model, drawnSide] : {std::pair{"BucklerBlue", 1.0f}, {"ChopRed", -1.0f}}) {
        const auto soldier = Cast(model);
        for (const float side : {0.0f, -1.0f, 1.0f}) {
            soldier->SetDirection({side, 0, 1});
            RunFrame();
            // With side 0 the soldier keeps the side it is drawn on, so ChopRed's hand must have a
            // negative x. Otherwise the sign of x must match the side.
            EXPECT_GT(soldier->FindTransformInChild("Hand")->Position().x * (side == 0 ? drawnSide : side), 0) << model;
            EXPECT_GT(soldier->FindTransformInChild("Head")->Position().z, 0.2f);
        }
    }
}

}  // namespace
