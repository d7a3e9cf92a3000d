/*
 * Taps through the ActStage scene and judges skills by the effect pieces they add, the pixels
 * these change, the actors' animations and the log. The constructor visits both tabs and then
 * records the pieces present as scenery, so that EffectPieces later returns only new ones.
 */
#include <algorithm>

#include "act/actors/ActorMgr.h"
#include "engine/particles/FacingRenderer.h"
#include "engine/scene/Scenes.h"
#include "tests/support/PanelTest.h"

namespace {

/// Runs the scene in this process.
class ActStageSceneTest : public PanelTest {
protected:
    using Pieces = std::vector<Ref<FacingRenderer>>;

    ActStageSceneTest() {
        Build(R"({"name": "Sounds", "components": {"AudioManager": {}}})");
        EXPECT_TRUE(Scenes::Load("ActStage", SceneMode::Additive));
        RunFrames(20);
        Press("Tabs/Parade");
        Press("Tabs/Skills");
        // The scenery is still empty here, so this call returns every piece found.
        scenery = EffectPieces();
    }

    void Press(std::string_view path, double seconds = 0.05) {
        Tap(Scenes::Find(path));
        RunSeconds(seconds);
    }

    Pieces EffectPieces() const {
        Pieces pieces;
        for (const Ref<SceneObject>& root : Scenes::Roots()) {
            for (const Ref<FacingRenderer>& piece : root->GetComponentsBelow<FacingRenderer>(Among::All)) {
                if (std::ranges::count(scenery, piece) == 0) pieces.push_back(piece);
            }
        }
        return pieces;
    }

    /// Hides the effects and counts the pixels that change.
    size_t PixelsOfEffects() const {
        // The same frame is read with and without the effects, so other motion cannot add to the
        // count. The pieces stay disabled afterwards.
        const Picture with = Graphics::ReadScreen();
        for (const Ref<FacingRenderer>& piece : EffectPieces()) piece->SetEnabled(false);
        const Picture without = Graphics::ReadScreen();
        size_t count = 0;
        for (size_t i = 0; i < with.Pixels().size(); ++i) count += with.Pixels()[i] != without.Pixels()[i];
        return count;
    }

    Pieces scenery;
};

TEST_F(ActStageSceneTest, EachSkillIsVisibleButNotOnTheOtherTab) {
    for (const char* skill : {"Near/Swing", "Near/Flash", "Near/Ring", "Near/Arrow", "Far/Bombs", "Far/Lightning",
                              "Far/Beam", "Far/Hail", "All/Fight"}) {
        SCOPED_TRACE(skill);
        Press(skill, 0.6);
        EXPECT_GT(PixelsOfEffects(), 50u);
        Press("Tabs/Parade");
        // Disabled pieces are found too, so an empty list means that the effects are gone and not
        // just hidden.
        EXPECT_THAT(EffectPieces(), testing::IsEmpty());
        Press("Tabs/Skills");
    }
    EXPECT_THAT(log.Errors(), testing::IsEmpty());
}

TEST_F(ActStageSceneTest, TheBeamsTargetDoesNotMove) {
    const auto walker = Qelt::Act::ActorMgr::GetActor("Blue-1");
    Press("Far/Beam");
    // The animation is sampled 0.05 seconds after the tap, again after a visit to the other tab,
    // and once more 5 seconds later, when it must be idle.
    EXPECT_TRUE(walker->IsPlayingAnimation("move"));
    Press("Tabs/Parade");
    Press("Tabs/Skills", 0.3);
    EXPECT_TRUE(walker->IsPlayingAnimation("move"));
    RunSeconds(5);
    EXPECT_TRUE(walker->IsPlayingAnimation("idle"));
}

TEST_F(ActStageSceneTest, ArrivalsOnTheHiddenTabAreNotReported) {
    Press("Tabs/Parade");
    Press("Troop/Reinforce");
    // This proves that the call was made, without which the missing arrival below would prove
    // nothing.
    EXPECT_TRUE(log.Contains("Calling Bonk to the tip"));
    Press("Tabs/Skills", 3);
    EXPECT_FALSE(log.Contains("Bonk holds the tip"));
}

}  // namespace
