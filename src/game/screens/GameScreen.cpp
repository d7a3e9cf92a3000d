/*
 * Gives screens shared helpers for sound, the currency bar and the way to the shop.
 */
#include "game/screens/GameScreen.h"

#include "foundation/audio/AudioMgr.h"
#include "game/screens/bars/UITopResource.h"
#include "game/screens/shop/UIShop.h"
#include "ui/panels/WndMgr.h"
#include "ui/tools/UITools.h"

namespace UI {

void GameScreen::PlaySound(int audioId) {
    if (const Ref<AudioMgr> audio = AudioMgr::Instance()) audio->PlaySound(audioId);
}

void GameScreen::EnsureMusic(int audioId) {
    const Ref<AudioMgr> audio = AudioMgr::Instance();
    // Music that already has a playing source is left alone, so changing screens does not restart
    // it.
    if (audio && audio->IsPlayMusic() && audio->GetPlayingSourceInsCount(audioId) == 0) audio->PlayMusic(audioId);
}

void GameScreen::ShowNotOpenYet() {
    PlaySound(GameAudioID::ui_button_click);
    UITools::UnopenTips();
}

UITopResource& GameScreen::TopBar() const { return *uITopResource().As<UITopResource>(); }

void GameScreen::OpenGoldOffers() {
    // Tested before hiding, so that the player is not left without a screen if the shop is
    // missing.
    if (!WndMgr::EnsureLoaded<UIShop>()) return UITools::UnopenTips();
    Hide();
    UITools::JumpToShop(/*isScrollToBottom=*/true);
}

}  // namespace UI
