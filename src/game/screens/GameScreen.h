#pragma once

#include "game/screens/View.h"
#include "ui/panels/UIBase.h"

namespace UI {

class UITopResource;

/// The base class of the game's screens. By default, a screen has no mask, so its template must contain objects that
/// block touches.
class GameScreen : public UIBase {
public:
    /// `audioId` is the id of a row in the audio table. Does nothing without an audio manager.
    static void PlaySound(int audioId);
    /// Starts the music, unless it is already playing or music is switched off. Does nothing without an audio manager.
    static void EnsureMusic(int audioId);

protected:
    explicit GameScreen(EPopPanelType kind = EPopPanelType::PopupNoMask) : UIBase(kind) {}

    /// Plays the click sound and shows the toast for a feature that is not available yet.
    static void ShowNotOpenYet();

    View At(std::string_view path) const { return GetChild(path); }
    /// Throws if this screen has no currency bar or is hidden. `OnHidden` may still call this function.
    UITopResource& TopBar() const;
    /// Hides this screen and opens the shop at its offers of gold. If the shop is not loaded, only shows a toast.
    void OpenGoldOffers();
};

}  // namespace UI
