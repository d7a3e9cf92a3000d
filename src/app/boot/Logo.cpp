/*
 * Runs the start of the live build as one task, from the loading screen to the first stage. The
 * order matters: the entrance service supplies the download address, the patches are read from the
 * content that InitVerRes makes available, and they are applied before Main initializes the
 * modules. The SDK is initialized before the task starts.
 */
#include "app/boot/Logo.h"

#include "app/boot/Main.h"
#include "app/boot/SdkStart.h"
#include "app/loading/LogoLoading.h"
#include "app/patches/DataPatch.h"
#include "app/stages/GSDemoGateway.h"
#include "app/stages/GSSwitchMgr.h"
#include "base/Format.h"
#include "base/Guard.h"
#include "base/Log.h"
#include "core/BuildConfig.h"
#include "core/quality/GameQuality.h"
#include "core/resources/ResourceMgr.h"
#include "engine/loop/Application.h"
#include "engine/platform/Window.h"
#include "engine/scene/SceneObject.h"

REGISTER_TYPE(Logo);

namespace {

constexpr char kLoadingLabel[] = "Beta Version - loading can be a bit long, we're working on it - Please be patient";
constexpr const char* kPatchedModules[] = {"Game", "Framework", "SDK"};

}  // namespace

void Logo::Describe(Fields& fields) {
    fields.Field("m_LoadType", &Logo::loadType_);
    fields.Operation("LanguageID", &Logo::SetLanguageID);
}

void Logo::WhenCreated() {
    LogoRoot = Owner();
    BootObject::WhenCreated();
}

void Logo::Init() {
    SdkStart::VarifyIdentifiers();
    SdkStart::InitializeSDK({.debugMode = true});
    InitializeGameRuntimeSettings();
}

void Logo::InitializeGameRuntimeSettings() {
    Window::KeepScreenAwake();
    Application::SetFrameCap(Qelt::GameQuality::LockMaxFPS);
}

Task Logo::Boot() {
    LogoLoading::ShowLoading(0, kLoadingLabel, /*issinglelogo=*/true);
    co_await RequestEntrance();
    co_await InitVerRes();
    // A patch that fails is logged and does not stop the start. The game then runs with the
    // patches that were applied before it.
    try {
        PatchCode();
    } catch (...) {
        Log::Error("Fail to patch code: " + CurrentExceptionMessage());
    }
    // The stage is added in the callback because Main::Init begins by aborting all stages, which
    // would remove a stage added earlier.
    Main::Init([] { GSSwitchMgr::AddStage(std::make_shared<GSDemoGateway>()); });
}

void Logo::PatchCode() {
    for (const char* module : kPatchedModules) {
        const std::string path = Format("Assets/Domain/{0}.patch.bytes", module);
        const auto file = Qelt::ResourceMgr::Exists(path) ? Qelt::ResourceMgr::LoadTextBytes(path) : std::nullopt;
        // Patches are optional. A missing or empty file skips this module, and the next one is
        // still tried.
        if (!file || file->empty()) continue;
        // Read gets the configured public key. If it rejects the file, the exception leaves the
        // loop before Apply, so nothing of this file takes effect.
        const Result<DataPatch> patch = DataPatch::Read(*file, ConfigKeys::kPatchPublicKey.Get());
        if (!patch) throw std::runtime_error(Format("{0}: {1}", path, patch.Error()));
        patch->Apply();
        Log::Info("Applied " + path);
    }
}
