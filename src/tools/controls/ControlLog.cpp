/*
 * Connects controls to a log and a label. `Watch` adds listeners that turn each change into a
 * short text for `Echo`, while other code can show a line of its own with `Report`. Both write to
 * the same label, and `answerFrame_` decides which line stays there.
 */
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

// Adds new listeners at each call, so a control that is watched twice also reports twice, unless
// its listeners are cleared in between. The sound component is reused.
void ControlLog::Watch(Selectable& control) {
    const Ref<Selectable> watched = &control;
    control.Owner().GetOrAddComponent<UI::ClickAudio>()->audioAsset = watched.As<Toggle>() ? kToggleSound : kClickSound;

    // Holds a reference to the log and tests it at each change, because a control can outlast this
    // component.
    const auto report = [log = Ref(this), watched](std::string_view change) {
        if (log) log->Echo(Format("{0}: {1}", watched->Owner().Name(), change));
    };
    if (const auto button = watched.As<Button>()) button->onClick.Add([report] { report("clicked"); });
    if (const auto toggle = watched.As<Toggle>())
        toggle->onValueChanged.Add([report](bool on) { report(on ? "on" : "off"); });
    if (const auto slider = watched.As<Slider>())
        slider->onValueChanged.Add([report](float value) { report(Format("{0:F2}", value)); });
    // Reports the option's text instead of its index.
    if (const auto dropdown = watched.As<Dropdown>())
        dropdown->onValueChanged.Add([report, dropdown](int index) { report(dropdown->Options().at(index)); });
    // Uses the displayed text, because the field's value may be a password.
    if (const auto field = watched.As<InputField>())
        field->onValueChanged.Add([report, field](const std::string&) { report(field->label->GetText()); });
}

void ControlLog::Report(const std::string& line) {
    Log::Info(line);
    label_->SetText(line);
    // Remembered so that the order of listeners does not matter when a click causes both a
    // `Report` and an `Echo`: a later `Report` overwrites the echo, and a later `Echo` sees the
    // same frame number and leaves the label alone.
    answerFrame_ = Time::FrameNumber();
}

void ControlLog::Echo(const std::string& message) {
    Log::Info(message);
    const Ref<SceneObject> touched = UiEvents::Selected();
    if (touched && answerFrame_ != Time::FrameNumber()) label_->SetText(message);
}
