#pragma once

#include "game/screens/View.h"
#include "ui/panels/UIBase.h"

namespace UI {

class UITopResource;

/// A panel of the game. Whatever of it is to catch the pointer is in its template.
class GameScreen : public UIBase {
public:
    /// `audioId` is a row of the audio table. Silent where there is no audio manager.
    static void PlaySound(int audioId);
    /// Starts the music unless it is playing already, music is switched off, or there is no audio manager.
    static void EnsureMusic(int audioId);

protected:
    explicit GameScreen(EPopPanelType kind = EPopPanelType::PopupNoMask) : UIBase(kind) {}

    /// Answers the button of a feature that is not open yet.
    static void SayNotOpen();

    View At(std::string_view path) const { return GetChild(path); }
    /// Only while a screen with the bar is shown.
    UITopResource& TopBar() const;
    /// Hides this screen for the shop's offers of gold.
    void GoForGold();
};

}  // namespace UI
