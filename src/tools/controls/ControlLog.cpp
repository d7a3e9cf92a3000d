#include "tools/controls/ControlLog.h"

#include "base/Format.h"
#include "base/Log.h"
#include "engine/loop/Time.h"
#include "engine/ui/controls/Button.h"
#include "engine/ui/controls/Dropdown.h"
#include "engine/ui/controls/InputField.h"
#include "engine/ui/controls/Slider.h"
#include "engine/ui/controls/Toggle.h"
#include "engine/ui/graphics/Text.h"
#include "engine/ui/pointer/UiEvents.h"
#include "ui/widgets/buttons/ClickAudio.h"

REGISTER_TYPE(ControlLog);

namespace {

constexpr char kClickSound[] = "Assets/Vt6/Res/Audio/click.ogg";
constexpr char kToggleSound[] = "Assets/Vt6/Res/Audio/toggle.ogg";

}  // namespace

void ControlLog::Describe(Fields& fields) { fields.Field("label", &ControlLog::label_); }

void ControlLog::WhenCreated() {
    for (const Ref<Selectable>& control : Owner().GetComponentsBelow<Selectable>(Among::All)) Watch(*control);
}

void ControlLog::Watch(Selectable& control) {
    const Ref<Selectable> watched = &control;
    control.Owner().GetOrAddComponent<UI::ClickAudio>()->audioAsset = watched.As<Toggle>() ? kToggleSound : kClickSound;

    const auto tell = [log = Ref(this), watched](std::string_view news) {
        if (log) log->Echo(Format("{0}: {1}", watched->Owner().Name(), news));
    };
    if (const auto button = watched.As<Button>()) button->onClick.Add([tell] { tell("clicked"); });
    if (const auto toggle = watched.As<Toggle>())
        toggle->onValueChanged.Add([tell](bool on) { tell(on ? "on" : "off"); });
    if (const auto slider = watched.As<Slider>())
        slider->onValueChanged.Add([tell](float value) { tell(Format("{0:F2}", value)); });
    if (const auto dropdown = watched.As<Dropdown>())
        dropdown->onValueChanged.Add([tell, dropdown](int index) { tell(dropdown->Options().at(index)); });
    // What the field shows, not what it holds: that may be a password.
    if (const auto field = watched.As<InputField>())
        field->onValueChanged.Add([tell, field](const std::string&) { tell(field->label->GetText()); });
}

void ControlLog::Tell(const std::string& line) {
    Log::Info(line);
    label_->SetText(line);
    answerFrame_ = Time::FrameNumber();
}

void ControlLog::Echo(const std::string& report) {
    Log::Info(report);
    const Ref<SceneObject> touched = UiEvents::Selected();
    if (touched && answerFrame_ != Time::FrameNumber()) label_->SetText(report);
}
