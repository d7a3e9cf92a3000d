/*
 * Keeps one shared reference that each newly enabled listener overwrites, so an earlier listener
 * does not take over again until it is itself enabled again.
 */
#include "engine/audio/SoundListener.h"

#include "engine/scene/SceneObject.h"

REGISTER_TYPE(SoundListener);

namespace {

Ref<SoundListener> gCurrentListener;

}  // namespace

Vector3 SoundListener::Position() {
    return gCurrentListener && gCurrentListener->IsRunning() ? gCurrentListener->Owner().Position() : Vector3();
}

void SoundListener::WhenEnabled() { gCurrentListener = this; }
