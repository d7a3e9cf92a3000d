#pragma once

#include "foundation/audio/GameAudioID.h"
#include "ui/panels/AnimatedPanel.h"

namespace UI {

/// The base of the settings and of the small windows that they open: plays a sound at taps and a closing animation.
class SettingPanel : public AnimatedPanel {
protected:
    explicit SettingPanel(EPopPanelType kind = EPopPanelType::PopupNoMask) : AnimatedPanel(kind) {}

    /// A tap on the child at `path` plays the sound and then calls `answer`, which may be empty.
    void AddButton(std::string_view path, int audioId, Callback<> answer);
    void AddClose(std::string_view path, int audioId = GameAudioID::ui_button_click);
    /// Says that a feature is not open yet, in Chinese whatever the language.
    static void PopUntranslatedUnopenTips();
};

}  // namespace UI
