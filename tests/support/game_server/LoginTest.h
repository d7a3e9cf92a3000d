#pragma once

#include "app/stages/GSDemoGamePlay.h"
#include "app/stages/GSSwitchMgr.h"
#include "tests/support/OwnPort.h"
#include "tests/support/UiTest.h"
#include "tests/support/game_server/AccountBook.h"
#include "tests/support/game_server/TestGameServer.h"

namespace UI {
class UIMsgBox;
}

/// The client as its boot leaves it, with the shipped content and the loading screen, beside a `TestGameServer` that
/// the entrance has named. No stage is queued yet.
class LoginTest : public UiTest {
protected:
    /// The id of the first character that the server creates.
    static constexpr int64_t kFirstPlayer = 2001;

    LoginTest();

    /// Begins a login as a start of the program does, from the stored settings.
    void Start();
    [[nodiscard]] bool StartAndPlay();

    template <class Stage>
    static Stage* Current() {
        return dynamic_cast<Stage*>(GSSwitchMgr::CurrentState());
    }

    /// Runs frames, in which no time passes, until a stage of the class is entered and has the last word.
    template <class Stage>
    [[nodiscard]] bool Reaches() {
        return RunUntil([] {
            const Stage* stage = Current<Stage>();
            return stage && stage->NowStatus() == GSStatus::Enter && GSSwitchMgr::IsInCharge(*stage);
        });
    }

    template <class Request>
    [[nodiscard]] bool ServerGets(size_t count = 1) {
        return RunUntil([&] { return server->Received<Request>().size() >= count; });
    }

    /// The class names of the stages that were prepared since the log was last cleared.
    std::vector<std::string> StagesRun() const;

    /// See `SettleLink`.
    [[nodiscard]] bool Settle();
    /// Lets time pass in long frames, but never so fast that an answer of the server would seem late.
    void Pass(double seconds);

    /// Empty while neither the failure box nor the disconnect box is open.
    static Ref<UI::UIMsgBox> OpenBox();
    [[nodiscard]] bool BoxOpens();
    /// Waits for a box, taps its button and gives the text that it showed.
    std::string AnswerBox();
    static std::string DisconnectText();
    bool LoadingScreenShows() const { return loadingScreen_->IsActiveItself(); }

    void SwitchServerOff() { server.reset(); }
    /// The server comes back on the same port, and with the usual scripts.
    void SwitchServerOn() { server.emplace(port); }

    const OwnPort ownPort;
    const int port = ownPort.Number();
    std::optional<TestGameServer> server{std::in_place, port};

private:
    Ref<SceneObject> loadingScreen_;
};
