#pragma once

#include "foundation/audio/GameAudioID.h"
#include "ui/panels/AnimatedPanel.h"

namespace UI {

class SettingPanel : public AnimatedPanel {
protected:
    explicit SettingPanel(EPopPanelType kind = EPopPanelType::PopupNoMask) : AnimatedPanel(kind) {}

    /// Makes the child at `path` a button. A tap plays the sound and then calls `answer`, which may be empty.
    void AddButton(std::string_view path, int audioId, Callback<> answer);
    void AddClose(std::string_view path, int audioId = GameAudioID::ui_button_click);
    /// Shows a toast for a feature that is not available yet, always in Chinese.
    static void PopUntranslatedUnopenTips();
};

}  // namespace UI
