#pragma once

#include "engine/ui/controls/Dropdown.h"
#include "engine/ui/controls/InputField.h"
#include "engine/ui/controls/Slider.h"
#include "engine/ui/controls/Toggle.h"

namespace Qelt::TechArtTool {

/// Sets the values of widgets without raising their events.
class UIEventSyncExtensions {
public:
    static void Set(InputField& field, std::string_view text) { field.SetTextWithoutEvent(text); }
    static void Set(Dropdown& dropdown, int index) { dropdown.SetValueSilently(index); }
    static void Set(Slider& slider, float value) { slider.SetValueSilently(value); }
    static void Set(Toggle& toggle, bool on) { toggle.SetOnSilently(on); }
};

}  // namespace Qelt::TechArtTool
