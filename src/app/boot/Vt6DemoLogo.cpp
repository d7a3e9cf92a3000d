/*
 * Boots the demo: `Init` starts the outside services, and `Boot` makes the content available
 * before it starts the modules. The content comes either from the server that the entrance service
 * names or from the program itself. The first stage is queued last, by the callback of
 * `Main::Init`, and depends on whether the game server is used.
 */
#include "app/boot/Vt6DemoLogo.h"

#include "app/boot/Main.h"
#include "app/boot/SdkStart.h"
#include "app/loading/LogoLoading.h"
#include "app/stages/GSDemoFTE.h"
#include "app/stages/GSDemoGateway.h"
#include "app/stages/GSSwitchMgr.h"
#include "core/MainConfig.h"
#include "core/log/D.h"
#include "engine/platform/Window.h"
#include "game/save/GameData.h"
#include "sdk/adverts/AppLovinAds.h"
#include "sdk/log/FoundationLogger.h"

REGISTER_TYPE(Vt6DemoLogo);

namespace {

/// Logs the answer without the advertising id. The device identifier for the login contains this id and must stay
/// secret.
void LogAdvertisingId(const AdvertisingId& answer) {
    Qelt::D::Warning(" Advertising Id  advertisingId = {0}, trackingEnabled = {1}, error = {2}",
                     answer.id.empty() ? "" : Zorv::FoundationLogger::kWithheld, answer.trackingEnabled, answer.error);
}

void AdjustInitDone(Qelt::SDKResultCode, const std::string&, const std::any&) {}

void InitializeAd() { AppLovinAds::Instance()->Init(); }

// Without the game server, the save data is initialised here, before the stage that follows is
// queued. Otherwise the gateway stage comes first.
void QueueFirstStage() {
    if (!MainConfig::I->isNoNet) return GSSwitchMgr::AddStage(std::make_shared<GSDemoGateway>());
    Game::Data::GameData::I().ServerData().Init();
    GSSwitchMgr::AddStage(std::make_shared<GSDemoFTE>());
}

}  // namespace

void Vt6DemoLogo::Describe(Fields& fields) {
    fields.Field("_loadType", &Vt6DemoLogo::loadType_);
    fields.Field("skipDownload", &Vt6DemoLogo::skipDownload);
    fields.Operation("LanguageID", &Vt6DemoLogo::SetLanguageID);
}

void Vt6DemoLogo::Init() {
    SdkStart::VarifyIdentifiers(&LogAdvertisingId);
    SdkStart::InitializeSDK({.crashReports = true, .attributionStarted = AdjustInitDone});
    InitializeAd();
    Window::KeepScreenAwake();
}

Task Vt6DemoLogo::Boot() {
    LogoLoading::ShowLoading(0, "Beta Version", /*issinglelogo=*/true);
    // Must be set before either branch loads content, because `ResourceBoot::DownloadRes` reads
    // the flag of `resources_`, not the one of this component.
    resources_.skipDownload = skipDownload;
    if (MainConfig::I->isEntrance) {
        co_await RequestEntrance();
        co_await InitVerRes();
    } else {
        co_await Wait::NextFrame();
        co_await resources_.LoadShippedRes();
    }
    // The stage is queued in the callback and not after the call, so that it finds the modules
    // started. If a module throws, no stage is queued.
    Main::Init(&QueueFirstStage);
}
