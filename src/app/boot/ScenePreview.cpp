#include "app/boot/ScenePreview.h"

#include "app/boot/Main.h"
#include "app/loading/LogoLoading.h"
#include "base/Format.h"
#include "core/localization/LocalizationMgr.h"
#include "core/resources/bundles/Bundles.h"
#include "core/resources/manifest/Helper.h"
#include "engine/loop/Application.h"
#include "engine/scene/Scenes.h"
#include "engine/storage/Files.h"

namespace {

/// Fails if the content that ships with the program has no scene with this name. Called before the application starts,
/// so that the log of the start does not hide the error.
Status CheckShipped(const std::string& scene) {
    const Result<Bytes> manifest = Files::Read(AB::Helper::GetInternalPath(AB::Helper::ManifestName));
    if (!manifest) return Failure{manifest.Error()};
    if (Status read = AB::Bundles::InitBundleManifest(*manifest); !read) return read;
    if (AB::Bundles::GetBundleName(Scenes::PathOf(scene), /*fix=*/false)) return {};
    return Failure{Format("there is no scene \"{0}\"", scene)};
}

}  // namespace

Status ScenePreview::Start(const std::string& firstScene, const std::string& scene) {
    if (Status shipped = CheckShipped(scene); !shipped) return shipped;
    isWanted_ = true;
    if (Status started = Application::Start(firstScene); !started) return started;
    while (!AB::Bundles::IsInitialized()) Application::RunFrame();

    Main::Init();
    Qelt::Localization::LocalizationMgr::Init();
    LogoLoading::HideLoading(/*isDestory=*/false);
    return Scenes::Load(scene, SceneMode::Additive);
}
