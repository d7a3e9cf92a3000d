#pragma once

#include "foundation/audio/GameAudioID.h"
#include "ui/panels/AnimatedPanel.h"

namespace UI {

/// The base of the settings and of the small windows that they open: plays a sound at taps and a closing animation.
class SettingPanel : public AnimatedPanel {
protected:
    explicit SettingPanel(EPopPanelType kind = EPopPanelType::PopupNoMask) : AnimatedPanel(kind) {}

    /// Lets a tap on the child at `path` play the sound and then call `answer`, which may be empty.
    void AddButton(std::string_view path, int audioId, Callback<> answer);
    void AddClose(std::string_view path, int audioId = GameAudioID::ui_button_click);
    /// Shows a toast for a feature that is not available yet, always in Chinese.
    static void PopUntranslatedUnopenTips();
};

}  // namespace UI
