/*
 * Passes a sound to the playback callback once and then counts the time until the act is over.
 */
#include "act/kinds/ActSound.h"

#include "act/running/ActMgr.h"

namespace Qelt::Act {

ActSound::ActSound(ActSet& actSet, const PropertiesParameter& para)
    : Act(actSet, para),
      name_(para.GetProperty<std::string>("name", "")),
      volume_(para.GetProperty<float>("volume", 1)),
      time_(para.GetProperty<float>("time", 0)) {}

// Returns false even for a time of 0, which is the default. Such an act ends in its first update.
bool ActSound::Start() {
    const ActMgr::SoundPlay play = ActMgr::ActSoundPlay();
    play(name_, volume_, time_);
    return false;
}

bool ActSound::Update(const TimeDeltaInfo& info) {
    elapsed_ += info.DeltaTime();
    return elapsed_ >= time_;
}

}  // namespace Qelt::Act
