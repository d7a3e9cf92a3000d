#include "app/settings/UIGameSetting.h"

#include "app/settings/UILanguage.h"
#include "foundation/audio/AudioMgr.h"
#include "foundation/storage/GamePlayerPrefs.h"
#include "ui/panels/WndMgr.h"
#include "ui/tools/UIStringUtils.h"
#include "ui/tools/UITools.h"

namespace UI {
namespace {

constexpr std::string_view kSwitchOpen = "Open";
constexpr std::string_view kSwitchClosed = "Close";

constexpr std::string_view kUnopenedEntries[] = {
    "Root/Middle/Theme",    "Root/Middle/Account", "Root/Middle/RestorePurchases",
    "Root/Buttom/FollowUs", "Root/Buttom/Discord", "Root/Buttom/Feedback",
};

void SwitchMusic(bool on) {
    AudioMgr& audio = *AudioMgr::Instance();
    audio.ShowMusicAll(on);
    if (on)
        audio.PlayMusic(GameAudioID::music_bg_main);
    else
        audio.Stop(GameAudioID::music_bg_main);
}

void SwitchSoundEffects(bool on) { AudioMgr::Instance()->ShowSoundAll(on); }

bool IsStoredAsOpen(std::string_view key) { return GamePlayerPrefs::GetString(key) == kSwitchOpen; }

Callback<bool> StoreUnder(std::string_view key) {
    return [key](bool on) { GamePlayerPrefs::SetString(key, on ? kSwitchOpen : kSwitchClosed); };
}

}  // namespace

void UIGameSetting::UnopenTips() { UITools::UnopenTips(); }

void UIGameSetting::OnLoad() {
    if (const Ref<AudioMgr> audio = AudioMgr::Instance()) {
        isOpenMusic = audio->IsPlayMusic();
        isOpenSfx = audio->IsPlaySound();
    }
    isOpenNotification = IsStoredAsOpen(UIStringUtils::Notification_Pre_Key);
    isOpenVibrate = IsStoredAsOpen(UIStringUtils::Vibrate_Pre_Key);

    AddSwitch("Music", &UIGameSetting::isOpenMusic, SwitchMusic);
    AddSwitch("Sfx", &UIGameSetting::isOpenSfx, SwitchSoundEffects);
    AddSwitch("Notification", &UIGameSetting::isOpenNotification, StoreUnder(UIStringUtils::Notification_Pre_Key));
    AddSwitch("Vibrate", &UIGameSetting::isOpenVibrate, StoreUnder(UIStringUtils::Vibrate_Pre_Key));

    AddClose("Root/Title/Close");
    AddButton("Root/Buttom/Language", GameAudioID::ui_panel_common_open, [] { WndMgr::Show<UILanguage>(); });
    for (const std::string_view entry : kUnopenedEntries) AddAnswer(entry, UnopenTips);
}

void UIGameSetting::AddSwitch(const std::string& name, bool UIGameSetting::*isOpen, Callback<bool> apply) {
    ShowSwitch(name, this->*isOpen);
    AddButton("Root/Top/" + name + "Click", GameAudioID::ui_toggle, [panel = Ref(this), name, isOpen, apply] {
        bool& on = (*panel).*isOpen;
        on = !on;
        panel->ShowSwitch(name, on);
        apply(on);
    });
}

void UIGameSetting::ShowSwitch(const std::string& name, bool on) {
    ShowChild("Root/Top/" + name + "/On", on);
    ShowChild("Root/Top/" + name + "/Off", !on);
}

}  // namespace UI
