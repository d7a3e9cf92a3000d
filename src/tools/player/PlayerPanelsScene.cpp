/*
 * Wires each button once, in the first frame, to a panel or to the login. From then on, the
 * visibility of the row is derived late in each frame from the window manager's stack, so no panel
 * has to tell this component that it has closed. The login is a task that can wait for the
 * entrance request over several frames, and a flag makes further clicks on its button do nothing
 * during that time. Only a successful login hides the scenery and restarts the game.
 */
#include "app/account/UIAccountSwitchBinding.h"
#include "app/account/UIRoleSwitch.h"
#include "app/boot/Main.h"
#include "app/boot/SdkStart.h"
#include "app/settings/UIAccountChoose.h"
#include "app/settings/UIGameSetting.h"
#include "app/settings/UITheme.h"
#include "base/Log.h"
#include "core/MainConfig.h"
#include "core/entrance/Entrance.h"
#include "core/localization/LocalizationMgr.h"
#include "engine/tasks/Task.h"
#include "game/developer/UIGmWindow.h"
#include "game/save/GameData.h"
#include "game/tutorial/UITutorialDialogue.h"
#include "ui/input/EventTriggerListener.h"
#include "ui/notices/FloatTips.h"
#include "ui/notices/UIMsgBox.h"
#include "ui/panels/WndMgr.h"

using UI::WndMgr;

/// Opens the panels for settings, accounts and developer commands from a row of buttons, before and after the login.
/// The buttons are hidden while one of the panels or a message box is open.
class PlayerPanelsScene final : public Component {
public:
    static void Describe(Fields& fields) {
        fields.Field("buttons", &PlayerPanelsScene::buttons_);
        fields.Field("scenery", &PlayerPanelsScene::scenery_);
    }

private:
    static void OpenAccount(bool isBinding);
    static void AddLoggingCommands();
    static bool IsPanelOpen();

    void FirstFrame() override;
    void LateInFrame() override;
    void AddButton(std::string_view name, Callback<> action);
    Task LogIn();

    Ref<SceneObject> buttons_;
    /// Shown until the game starts.
    Ref<SceneObject> scenery_;
    // True only while `LogIn` waits for the entrance request.
    bool asksEntrance_ = false;
};

REGISTER_TYPE(PlayerPanelsScene);

void PlayerPanelsScene::FirstFrame() {
    AddLoggingCommands();
    AddButton("Settings", [] { WndMgr::Show<UI::UIGameSetting>(); });
    AddButton("Theme", [] { WndMgr::Show<UI::UITheme>(); });
    AddButton("Choose", [] { WndMgr::Show<UI::UIAccountChoose>(); });
    AddButton("Link", [] { OpenAccount(/*isBinding=*/true); });
    AddButton("Switch", [] { OpenAccount(/*isBinding=*/false); });
    AddButton("Roles", [] { WndMgr::Show<UI::UIRoleSwitch>(); });
    AddButton("GM", [] { WndMgr::Show<UI::UIGmWindow>(); });
    AddButton("LogIn", [scene = Ref(this)] {
        if (!scene->asksEntrance_) scene->StartTask(scene->LogIn());
    });
}

void PlayerPanelsScene::LateInFrame() {
    buttons_->SetActive(!IsPanelOpen());
    // Closes the tutorial of a new character, which would cover the buttons. The game shows the step again later.
    using UI::UITutorialDialogue;
    if (const auto dialogue = WndMgr::Get<UITutorialDialogue>(); dialogue && dialogue->IsShow())
        UITutorialDialogue::Close();
}

// Wraps the action in a handler with the listener's signature, so that the callers can pass
// lambdas without parameters. `name` must be the name of an object that `buttons_` can find.
void PlayerPanelsScene::AddButton(std::string_view name, Callback<> action) {
    Qelt::EventTriggerListener::Get(buttons_->Find(name))
        ->onClick()
        .Add([action](Ref<SceneObject>, const PointerEvent&) { action(); });
}

// One panel class serves both "Link" and "Switch", and `IsBinding` tells it which of them was
// clicked.
void PlayerPanelsScene::OpenAccount(bool isBinding) {
    const auto data = std::make_shared<UI::AccountUIData>();
    data->IsBinding = isBinding;
    WndMgr::Show<UI::UIAccountSwitchBinding>(data);
}

void PlayerPanelsScene::AddLoggingCommands() {
    const std::pair<std::string, std::vector<std::string>> groups[] = {
        {"Drill", {"Sound the horn", "Count the bananas", "Polish the pot lids"}},
        {"Kitchen", {"Peel", "Mash", "Serve", "Hide the evidence"}},
    };
    for (const auto& [group, titles] : groups) {
        for (const std::string& title : titles) {
            // Each command owns its finished line, such as "GM: Peel", because `title` refers to a
            // local array that is gone when the command runs.
            Game::Data::GameData::I().GMData().gmInfo[group].push_back(
                {title, [line = "GM: " + title](Ref<SceneObject>, const PointerEvent&) { Log::Info(line); }});
        }
    }
}

bool PlayerPanelsScene::IsPanelOpen() {
    return std::ranges::any_of(WndMgr::Stack(), [](const std::string& name) {
        const Ref<UI::UIBase> panel = WndMgr::Get(name);
        const bool isOurs = panel.As<UI::SettingPanel>() || panel.As<UI::UIGmWindow>() || panel.As<UI::UIMsgBox>();
        // A panel of the type `Mask` counts as open once it is loaded, whatever its class. Any
        // other panel counts only if it has one of the three classes above and is shown, so other
        // panels without a mask leave the buttons visible.
        return panel->PopPanelType() == UI::EPopPanelType::Mask ? panel->IsLoaded() : isOurs && panel->IsShow();
    });
}

Task PlayerPanelsScene::LogIn() {
    if (!MainConfig::I->isNoNet) {
        asksEntrance_ = true;
        SdkStart::VarifyIdentifiers();
        co_await Qelt::Entrance::EntranceReq();
        // Cleared before the result is checked, so that the user can try again after a failure.
        asksEntrance_ = false;
    }
    // `NeedDoEntranceReq` is read after the request, and if it is still true, the login counts as
    // failed. With `isNoNet`, no request is made and the login always ends here with the message.
    if (MainConfig::I->isNoNet || Qelt::Entrance::NeedDoEntranceReq) {
        UI::FloatTips::I().FloatMsg(Qelt::Localization::LocalizationMgr::Get("LC_ERRCODE_connectserverfailed"));
        co_return;
    }
    scenery_->SetActive(false);
    Main::ReStart();
}
