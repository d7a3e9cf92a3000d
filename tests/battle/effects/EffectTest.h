#pragma once

#include "battle/effects/TSEffect1.h"
#include "battle/effects/moves/TSEffectBaseMove.h"
#include "tests/support/EngineTest.h"
#include "tests/support/ShippedBundles.h"

namespace Game::Effect {

/// Has a source at (0, 1, 0) and a target 4 units ahead, and uses the game's tables.
class EffectTest : public EngineTest {
protected:
    /// Rows of the skill table.
    static constexpr int kSingleSkill = 1;
    static constexpr int kGroupSkill = 5;

    struct Unit final : EffectTarget {
        Facts facts{.camp = 2};
        Facts FactsForEffects() const override { return facts; }
    };

    EffectTest() {
        OpenShippedBundles();
        source->SetPosition({0, 1, 0});
        target->SetPosition({0, 1, 4});
    }
    ~EffectTest() override { EXPECT_THAT(log.Errors(), testing::IsEmpty()); }

    static Ref<TSEffect1> Make(const std::string& fields = "", const std::string& children = "") {
        return Build(R"({"name": "Effect", "components": {"TSEffect1": {)" + fields + R"(}}, "children": [)" +
                     children + "]}")
            ->GetComponent<TSEffect1>();
    }
    static Ref<TSEffect1> GiveHitEffect(const Ref<TSEffect1>& shot, int priority = 1) {
        const Ref<TSEffect1> hit = Make();
        shot->EffectRelation().SetRelationObj(hit, priority);
        return hit;
    }
    static bool IsShown(const Ref<TSEffect1>& effect) { return effect->EffectActiveControl().IsActive(); }

    void Arm(const Ref<TSEffect1>& effect, int skillId = kSingleSkill) {
        const auto note = [this](uint64_t, int, int index, const auto&) { reports.push_back(index); };
        effect->EffectMoveEndCallBack().SetMoveEndCallBack(note, 7, skillId, unit);
    }

    /// Starts the effect as a skill does.
    void Launch(const Ref<TSEffect1>& effect, float speed = 4) {
        effect->IsFly = true;
        effect->FlySpeed = speed;
        effect->Owner().SetPosition(source->Position());
        effect->Src = source;
        effect->Target = target;
        Arm(effect);
        effect->OnInit();
        effect->EffectActiveControl().ShowObjActivity(false);
        effect->EffectActiveControl().ShowObjActivity(true);
    }

    struct Flight {
        double seconds = 0;
        /// The greatest height above the source.
        float apex = 0;
    };

    /// Runs frames until the next arrival is reported, for ten seconds at most.
    Flight Fly(const Ref<TSEffect1>& effect) {
        Flight flight;
        for (const size_t before = reports.size(); reports.size() == before && flight.seconds < 10; RunFrame()) {
            flight.seconds += kFrameSeconds;
            flight.apex = std::max(flight.apex, effect->Owner().Position().y - 1);
        }
        return flight;
    }

    Ref<SceneObject> source = SceneObject::Create("Source");
    Ref<SceneObject> target = SceneObject::Create("Target");
    std::shared_ptr<Unit> unit = std::make_shared<Unit>();
    /// The path indices of the reported arrivals.
    std::vector<int> reports;
};

}  // namespace Game::Effect
