#include "ui/widgets/QeltSliderAudio.h"

#include "foundation/audio/AudioManager.h"

namespace Qelt::UI {

REGISTER_TYPE(QeltSliderAudio);

namespace {

/// A sound that is still playing is restarted only after this fraction of its length.
constexpr float kRestartProgress = 0.4f;

}  // namespace

void QeltSliderAudio::Describe(Fields& fields) {
    Component::Describe(fields);
    fields.Field("interval", &QeltSliderAudio::interval);
    fields.Field("audioAssetPath", &QeltSliderAudio::audioAssetPath);
}

void QeltSliderAudio::FirstFrame() {
    slider_ = Owner().GetComponent<QeltSlider>();
    slider_->onDrag.Add(Bind(this, &QeltSliderAudio::OnDragged));
    valueBefore_ = slider_->Value();
}

void QeltSliderAudio::OnDragged() {
    const float change = slider_->Value() - std::exchange(valueBefore_, slider_->Value());
    const Ref<AudioManager> audio = AudioManager::Instance();
    if (audio && std::abs(change) > interval) audio->PlayPreemptive(audioAssetPath, /*time=*/0, kRestartProgress);
}

}  // namespace Qelt::UI
