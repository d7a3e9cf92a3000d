#include "app/boot/BootObject.h"

#include "app/boot/Main.h"
#include "app/loading/LogoLoading.h"
#include "core/entrance/Entrance.h"
#include "core/localization/LocalizationMgr.h"
#include "core/resources/bundles/Bundles.h"
#include "engine/scene/SceneObject.h"
#include "net/events/EventMgr.h"
#include "net/link/GameTime.h"

namespace {

using Qelt::Entrance;
using Qelt::Localization::LocalizationMgr;

constexpr int kAttemptsBeforePause = 2;
constexpr float kPauseSeconds = 5;
constexpr float kSecondsBeforeExplaining = 1.5f;

Task AskEntranceUntilAnswered() {
    for (int attempts = 1; Entrance::NeedDoEntranceReq; ++attempts) {
        co_await Entrance::EntranceReq();
        if (!Entrance::NeedDoEntranceReq || attempts % kAttemptsBeforePause != 0) continue;
        LogoLoading::ToggleNetworkErrorMark(true);
        co_await Wait::Seconds(kPauseSeconds);
        LogoLoading::ToggleNetworkErrorMark(false);
    }
}

struct Explanation {
    std::string label;
    bool stepIsOver = false;
    bool wasShown = false;
};

/// A bar that has moved belongs to a download, whose own label says more.
bool ShowOnEmptyBar(const std::string& label) {
    if (LogoLoading::Progress() != 0) return false;
    LogoLoading::UpdateLoading(0, label);
    return true;
}

Task ExplainLater(std::shared_ptr<Explanation> explanation) {
    co_await Wait::Seconds(kSecondsBeforeExplaining);
    explanation->wasShown = !explanation->stepIsOver && ShowOnEmptyBar(explanation->label);
}

}  // namespace

int BootObject::LanguageID() const { return LocalizationMgr::LanguageID; }

void BootObject::SetLanguageID(int id) {
    LocalizationMgr::LanguageID = id + 1;
    language_ = LocalizationMgr::Language();
}

void BootObject::WhenCreated() { Owner().SurviveSceneLoads(); }

void BootObject::FirstFrame() {
    Init();
    StartTask(Boot());
}

void BootObject::ShowLoading(std::string label) {
    loadingLabel_ = std::move(label);
    LogoLoading::ShowLoading(0, loadingLabel_, /*issinglelogo=*/true);
}

Task BootObject::RequestEntrance() { return Explained(AskEntranceUntilAnswered(), "Looking for the servers..."); }

Task BootObject::InitVerRes() {
    co_await Explained(resources_.InitVerRes(Entrance::GetEntranceInfo("cdn_url")), "Looking for updates...");
    if (!AB::Bundles::IsInitialized()) co_await resources_.LoadShippedRes();
}

Task BootObject::Explained(Task step, std::string label) {
    const auto explanation = std::make_shared<Explanation>(std::move(label));
    StartTask(ExplainLater(explanation));
    co_await std::move(step);
    explanation->stepIsOver = true;
    if (explanation->wasShown) ShowOnEmptyBar(loadingLabel_);
}

void BootObject::EachFrame() { Main::Update(); }

void BootObject::LateInFrame() { Main::LateUpdate(); }

void BootObject::WhenApplicationPaused(bool paused) {
    if (!Main::Inited()) return;
    if (paused) {
        EventMgr::FireEvent(TEventType::ApplicationPause);
    } else {
        EventMgr::FireEvent(TEventType::ApplicationResume, {GameTime::DurationSinceLastAppPause()});
    }
}

void BootObject::WhenDestroyed() { Main::DeInit(); }
