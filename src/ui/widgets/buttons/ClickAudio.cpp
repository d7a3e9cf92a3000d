/*
 * Registers the press-sound component with its asset path; playback itself is static, so other
 * code can play a path without an instance.
 */
#include "ui/widgets/buttons/ClickAudio.h"

#include "foundation/audio/AudioManager.h"

namespace UI {

REGISTER_TYPE(ClickAudio);

void ClickAudio::Describe(Fields& fields) { fields.Field("audioAsset", &ClickAudio::audioAsset); }

void ClickAudio::Play(const std::string& assetPath) {
    const Ref<Qelt::AudioManager> audio = Qelt::AudioManager::Instance();
    if (audio && !assetPath.empty()) audio->Play(assetPath);
}

}  // namespace UI
