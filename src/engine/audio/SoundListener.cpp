#include "engine/audio/SoundListener.h"

#include "engine/scene/SceneObject.h"

REGISTER_TYPE(SoundListener);

namespace {

Ref<SoundListener> current;

}  // namespace

Vector3 SoundListener::Position() { return current && current->IsRunning() ? current->Owner().Position() : Vector3(); }

void SoundListener::WhenEnabled() { current = this; }
