/*
 * Opens the settings panels, the theme gallery and the developer window through WndMgr, taps their
 * parts and checks what is shown, stored and heard. Two tests first put a hidden panel on top of
 * the stack, so that the taps also have to work with it there. Panels live on between steps, so a
 * test that loops closes what it opened before the next round.
 */
#include "app/settings/UIGameSetting.h"
#include "app/settings/UILanguage.h"
#include "app/settings/UITheme.h"
#include "core/localization/LocalizationMgr.h"
#include "engine/storage/Settings.h"
#include "engine/ui/graphics/Image.h"
#include "foundation/audio/AudioMgr.h"
#include "game/developer/UIGmWindow.h"
#include "game/save/GameData.h"
#include "game/screens/Screens.h"
#include "tests/ui/notices/NoticeTest.h"
#include "ui/notices/UIPopTips.h"

namespace {

using namespace UI;
using testing::ElementsAre;

class SettingPanelsTest : public NoticeTest {
protected:
    template <class T>
    Ref<T> Open() {
        WndMgr::Show<T>();
        return Opened<T>();
    }
    /// Puts a hidden panel on top of the stack, as preloading does.
    void CoverStack() {
        WndMgr::PreLoad<UIPopTips>();
        Loaded(WndMgr::Get<UIPopTips>());
    }
    /// "1" or "0" for each switch, or "?" if not exactly one of its marks is shown.
    static std::string Switches(Ref<UIBase> panel) {
        std::string states;
        for (const std::string name : {"Music", "Sfx", "Notification", "Vibrate"}) {
            const bool on = ChildOf(panel, "Root/Top/" + name + "/On")->IsActiveItself();
            states += on == ChildOf(panel, "Root/Top/" + name + "/Off")->IsActiveItself() ? '?' : on ? '1' : '0';
        }
        return states;
    }
    static int Playing(int audioId) { return AudioMgr::Instance()->GetPlayingSourceInsCount(audioId); }
};

TEST_F(SettingPanelsTest, SwitchesTakeEffectAtOnceAndAreStored) {
    const Ref<UIBase> panel = Open<UIGameSetting>();
    AudioMgr::Instance()->PlayMusic(GameAudioID::music_bg_main);
    EXPECT_EQ(Switches(panel), "1100");

    for (const char* name : {"MusicClick", "SfxClick", "NotificationClick"}) Tap(ChildOf(panel, name));
    RunFrame();
    EXPECT_EQ(Switches(panel), "0010");
    // Counts cannot be negative, so a sum of 0 means that the music has stopped and that the click
    // sound of the switches is silent as well.
    EXPECT_EQ(Playing(GameAudioID::music_bg_main) + Playing(GameAudioID::ui_toggle), 0);
    // The fallback -1 differs from the stored 0, so a missing entry would be noticed.
    EXPECT_EQ(Settings::GetInt("Vt6_Music_Pre_Key", -1), 0);
    EXPECT_EQ(Settings::GetString("Vt6_Notification_Pre_Key"), "Open");
    // A second instance under its own name starts from the switches that the first one changed.
    WndMgr::Show<UIGameSetting>("Second");
    const Ref<UIBase> second = Opened<UIGameSetting>("Second");
    EXPECT_EQ(Switches(second), "0010");

    for (const char* name : {"MusicClick", "NotificationClick", "VibrateClick"}) Tap(ChildOf(second, name));
    EXPECT_EQ(Switches(second), "1001");
    // Nothing calls PlayMusic again: switching the music on brings it back, which may take some
    // frames.
    EXPECT_TRUE(RunUntil([] { return Playing(GameAudioID::music_bg_main) == 1; }));
    EXPECT_EQ(Settings::GetString("Vt6_Notification_Pre_Key"), "Close");
}

TEST_F(SettingPanelsTest, ATapBesideTheSettingsOrTheGmWindowClosesThem) {
    const Ref<UIBase> panels[] = {Open<UIGameSetting>(), Open<UIGmWindow>()};
    CoverStack();
    // Both panels are hidden before the loop, so that only one of them is open while it is tapped.
    for (const Ref<UIBase>& panel : panels) panel->Hide();

    for (const Ref<UIBase>& panel : panels) {
        panel->Show();
        RunSeconds(0.5);
        // The title lies inside the panel and must not close it; the point near the corner of the
        // screen lies outside.
        Tap(ChildOf(panel, "Root/Title"));
        EXPECT_TRUE(panel->IsShow()) << panel->Name();
        Tap({2, 2});
        EXPECT_FALSE(panel->IsShow()) << panel->Name();
    }
}

TEST_F(SettingPanelsTest, HideAllAlsoHidesTheSettingsPanels) {
    const Ref<UIBase> panels[] = {Open<UIGameSetting>(), Open<UILanguage>(), Open<UIGmWindow>()};
    for (const Ref<UIBase>& panel : panels) ASSERT_TRUE(panel->IsShow()) << panel->Name();
    Screens::HideAll();
    for (const Ref<UIBase>& panel : panels) EXPECT_FALSE(panel->IsShow()) << panel->Name();
}

TEST_F(SettingPanelsTest, OnlyTheCurrentLanguageIsTickedAndTheOtherIsNotAvailable) {
    // UIPopTips has to exist before the loop, because the checks call WndMgr::Get on it without
    // opening it.
    CoverStack();
    for (const auto& [current, used, other] :
         {std::tuple("EnCfg", "Image1", "Image2"), {"ChCfg", "Image2", "Image1"}}) {
        Qelt::Localization::LocalizationMgr::SetCurrentLanguage(current);
        const Ref<UIBase> language = Open<UILanguage>();
        EXPECT_TRUE(ChildOf(language, used + std::string("/Chosen"))->IsActiveItself()) << current;
        EXPECT_FALSE(ChildOf(language, other + std::string("/Chosen"))->IsActiveItself()) << current;

        Tap(ChildOf(language, used));
        // Tapping the current language needs no message. The other one brings the tips and leaves
        // the language as it is.
        EXPECT_FALSE(WndMgr::Get<UIPopTips>()->IsShow()) << current;
        Tap(ChildOf(language, other));
        EXPECT_TRUE(WndMgr::Get<UIPopTips>()->IsShow()) << current;
        EXPECT_EQ(Qelt::Localization::LocalizationMgr::CurrentLanguage(), current);
        // The next round expects the tips to be hidden at its first tap.
        WndMgr::Get<UIPopTips>()->Hide();
        language->Hide();
    }
}

TEST_F(SettingPanelsTest, TheDetailsShowTheTappedTheme) {
    const Ref<UIBase> gallery = Open<UITheme>();
    // Item1 comes up again after Item2, so a detail panel that kept its old picture or text would
    // be noticed. The last entry taps the item itself instead of its Tip.
    for (const char* way : {"Item1/Tip", "Item2/Tip", "Item1/Tip", "Item2"}) {
        Tap(ChildOf(gallery, way));
        const Ref<UIBase> detail = Opened<UIThemeItem>();
        calls.push_back(ChildOf(detail, "Root/Img")->GetComponent<Image>()->GetSprite()->Name() + " " +
                        TextAt(detail, "Root/Text"));
        Tap(ChildOf(detail, "Root/Button"));
        EXPECT_TRUE(detail->IsShow());
        // The panel is still open right after the tap on its button and has to be gone within a
        // quarter of a second.
        RunSeconds(0.25);
        EXPECT_FALSE(detail->IsShow());
    }
    EXPECT_THAT(calls, ElementsAre("BG_detail03 Plain Of War", "BG_detail02 WOW!", "BG_detail03 Plain Of War",
                                   "BG_detail02 WOW!"));
}

TEST_F(SettingPanelsTest, TheGmWindowRunsTheTappedCommand) {
    auto& commands = Game::Data::GameData::I().GMData().gmInfo;
    commands.Clear();
    for (const auto& [group, title] : {std::pair("First", "a"), {"First", "b"}, {"Last", "c"}}) {
        commands[group].push_back({title, [note = Noting(title)](Ref<SceneObject>, const PointerEvent&) { note(); }});
        // Indexing creates the group. It has no commands, and the expected list shows that it gets
        // no heading.
        commands["Empty"];
    }
    std::vector<std::string> seen;
    for (const Ref<Text>& label : ChildOf(Open<UIGmWindow>(), "Content")->GetComponentsBelow<Text>(Among::Active)) {
        seen.push_back(label->GetText());
        // Titles of commands are one character long here and group names longer, so only commands
        // are tapped.
        if (label->GetText().size() == 1) Tap(&label->Owner());
    }
    EXPECT_THAT(seen, ElementsAre("First", "a", "b", "Last", "c"));
    EXPECT_THAT(calls, ElementsAre("a", "b", "c"));
}

}  // namespace
