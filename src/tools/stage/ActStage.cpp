/*
 * Runs act sets and judges by the contents of the scene when their effects are gone. `Announce`
 * records the root objects and the number of effect pieces before a skill starts. Each frame is
 * compared with this record, and `Sweep` uses it to tell added roots from old ones. The act set
 * for taps runs beside the skills, so the check allows for it. A sweep destroys that set too, so
 * `AwaitTaps` must follow each sweep.
 */
#include "tools/stage/ActStage.h"

#include <algorithm>

#include "act/actors/ActorMgr.h"
#include "act/motion/LocationMgr.h"
#include "act/running/ActMgr.h"
#include "core/log/D.h"
#include "core/resources/ResourceMgr.h"
#include "engine/content/Content.h"
#include "engine/particles/FacingRenderer.h"
#include "engine/scene/Scenes.h"
#include "foundation/audio/AudioManager.h"
#include "tools/controls/ControlLog.h"

using Qelt::Act::ActMgr;
using Qelt::Act::ActorMgr;

REGISTER_TYPE(ActStage);

namespace {

// Receives the volume before the time, whereas `Play` takes the time first. The sound is logged
// even if there is no audio manager.
void PlayActSound(const std::string& path, float volume, float time) {
    Qelt::D::Log("Sound: {0}", Content::NameOf(path));
    if (const auto audio = Qelt::AudioManager::Instance()) audio->Play(path, time, volume);
}

/// Counts particles, trails, ribbons and billboards, including hidden ones.
size_t CountEffectPieces() {
    size_t count = 0;
    for (const Ref<SceneObject>& root : Scenes::Roots())
        count += root->GetComponentsBelow<FacingRenderer>(Among::All).size();
    return count;
}

}  // namespace

void ActStage::Describe(Fields& fields) {
    fields.Field("troops", &ActStage::troops_);
    fields.Field("tapSet", &ActStage::tapSetName_);
    fields.Field("skills", &ActStage::skills_);
    fields.Field("parade", &ActStage::parade_);
    fields.Operation("ShowParade", &ActStage::ShowParade);
}

void ActStage::Report(const std::string& line) { Owner().GetComponent<ControlLog>()->Report(line); }

void ActStage::Announce(const std::string& line) {
    // Keeps an existing record. If a second skill starts while the first is still visible, a new
    // record would count the first skill's effects as part of the clear stage.
    if (!clearState_) clearState_ = ClearState{Scenes::Roots(), CountEffectPieces()};
    Report(line);
}

void ActStage::FirstFrame() {
    ActMgr::ActSoundPlay() = PlayActSound;
    for (const Ref<SceneObject>& troop : troops_->Children()) {
        for (const Ref<SceneObject>& soldier : troop->Children()) {
            if (const auto actor = ActorMgr::GetActor(soldier->Name()))
                actor->AddListener(Qelt::EventTriggerType::Click, Bind(this, &ActStage::PassOnTap), /*unique=*/true);
        }
    }
    AwaitTaps();
    Report("Play a skill, or tap a soldier");
}

void ActStage::EachFrame() {
    LocationMgr::Update();
    // With the tap set, a count of 1 means that no skill is running; without it, the count must be
    // 0. Fewer pieces than recorded also count as clear, for example 10 after 12, because older
    // pieces may have disappeared meanwhile.
    const size_t restingSets = tapSet_ ? 1 : 0;
    if (clearState_ && ActMgr::CountActSets() <= restingSets && CountEffectPieces() <= clearState_->effectPieces) {
        clearState_.reset();
        Report("The stage is clear");
    }
}

void ActStage::WhenDestroyed() { ActMgr::DeInit(); }

void ActStage::ShowParade(bool isShown) {
    Sweep();
    AwaitTaps();
    for (const Ref<SceneObject>& object : skills_) object->SetActive(!isShown);
    for (const Ref<SceneObject>& object : parade_) object->SetActive(isShown);
}

void ActStage::Sweep() {
    ActMgr::DestroyAllActSet();
    // Without a record, old and new roots cannot be told apart, so only the act sets are
    // destroyed.
    if (!clearState_) return;
    for (const Ref<SceneObject>& root : Scenes::Roots()) {
        const bool isNew = std::ranges::find(clearState_->roots, root) == clearState_->roots.end();
        // Both conditions must hold: new roots without effect pieces stay, and so do effects below
        // an old root.
        if (isNew && root->GetComponentBelow<FacingRenderer>(Among::All)) Qelt::ResourceMgr::Unload(root);
    }
    // Dropping the record here means that `EachFrame` does not report a clear stage after a sweep.
    clearState_.reset();
}

// Starts the act set that waits for taps. It never finishes, because it handles any number of taps.
void ActStage::AwaitTaps() {
    tapSet_ = ActMgr::CreateActSet(tapSetName_, "Taps");
    // If the set could not be created, taps do nothing and `EachFrame` expects no running sets.
    if (!tapSet_) return;
    ActMgr::AddActSetDrive(tapSet_);
    tapSet_->Start();
}

void ActStage::PassOnTap(Ref<SceneObject> soldier, const PointerEvent&) {
    if (!tapSet_) return;
    // Must come before the trigger, so that the record does not include the effects of this tap.
    Announce(Format("{0} gets a {1}", soldier->Name(), tapSetName_));
    tapSet_->TriggerEvent("Tapped", {{"Actor", Qelt::MixedValue::New(ActorMgr::GetActor(soldier->Name()))},
                                     {"Name", Qelt::MixedValue::New(soldier->Name())}});
}
