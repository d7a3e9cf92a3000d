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

/// The client after its start, with the shipped content and the loading screen, and a `TestGameServer` whose address
/// the client has. No stage is queued yet.
class LoginTest : public UiTest {
protected:
    /// The id of the first character that the server creates.
    static constexpr int64_t kFirstPlayer = 2001;

    LoginTest();

    /// Starts a login with the stored settings, like a start of the program.
    void Start();
    [[nodiscard]] bool StartAndPlay();

    template <class Stage>
    static Stage* Current() {
        return dynamic_cast<Stage*>(GSSwitchMgr::CurrentState());
    }

    /// Runs frames, without advancing the clock, until a stage of this class has been entered and is in charge.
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
    /// Advances the clock in long frames, but waits for the server's answers in time, so that they do not seem late.
    void Pass(double seconds);

    /// Returns the open failure or disconnect box, or null.
    static Ref<UI::UIMsgBox> OpenBox();
    [[nodiscard]] bool BoxOpens();
    /// Waits for a box, taps its button and returns the text of the box.
    std::string AnswerBox();
    static std::string DisconnectText();
    bool LoadingScreenShows() const { return loadingScreen_->IsActiveItself(); }

    void SwitchServerOff() { server.reset(); }
    /// Starts the server again on the same port with the usual scripts.
    void SwitchServerOn() { server.emplace(port); }

    const OwnPort ownPort;
    const int port = ownPort.Number();
    std::optional<TestGameServer> server{std::in_place, port};

private:
    Ref<SceneObject> loadingScreen_;
};
