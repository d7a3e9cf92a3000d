/*
 * Drives act sets in a test scene. Creation sets the shared instance and camera and then
 * initialises the managers; after that, each frame updates `ActMgr`. The play methods are static
 * and need that initialisation first.
 */
#include "act/harness/BattleTestManager.h"

#include "act/actors/ActorMgr.h"
#include "act/running/ActMgr.h"
#include "core/toolbox/CommonText.h"
#include "engine/graphics/Camera.h"
#include "engine/scene/SceneObject.h"
#include "ui/actions/TrackMgr.h"

namespace Qelt::Act::Test {

REGISTER_TYPE(BattleTestManager);

void BattleTestManager::Describe(Fields& fields) { fields.Field("troopRoot", &BattleTestManager::troopRoot); }

void BattleTestManager::Init() {
    ActorMgr::Init();
    ActMgr::Init(kFilterPath, /*soundPlay=*/nullptr);
    TrackMgr::Init(TrackMgr::kGameTracks);
}

void BattleTestManager::PlayTimeline(const std::string& id) {
    // The id is not the name of an act set: it is passed as the argument "AssetName" to the set
    // "SkillTestTimeline".
    ActMgr::StartActSet("SkillTestTimeline", Common::GetUniqueName("SkillTest_"), {{"AssetName", id}});
}

void BattleTestManager::PlayActSet(const std::string& name, ExternalArgs args) {
    ActMgr::StartActSet(name, Common::GetUniqueName("ActSet_"), std::move(args));
}

void BattleTestManager::WhenCreated() {
    instance = this;
    active = true;
    battleCamera = Camera::Main();
    Init();
}

void BattleTestManager::EachFrame() { ActMgr::Update(); }

}  // namespace Qelt::Act::Test
