#include "app/boot/ResourceBoot.h"

#include "app/loading/LogoLoading.h"
#include "base/Format.h"
#include "base/Log.h"
#include "base/Strings.h"
#include "core/BuildConfig.h"
#include "core/resources/assets/Assets.h"
#include "core/resources/bundles/Bundles.h"
#include "core/resources/manifest/Helper.h"
#include "core/resources/web/WebAssets.h"
#include "engine/storage/Files.h"
#include "engine/storage/Folders.h"
#include "engine/storage/Settings.h"
#include "engine/web/Url.h"
#include "engine/web/WebRequest.h"

namespace {

const ConfigKey<std::string> kCdnUrl("cdn_url", "", ConfigKeys::WebAddressRule);

constexpr float kTimeoutSeconds = 3;
constexpr size_t kLongestText = 4096;
constexpr float kMegabyte = 1024 * 1024;
/// The bar is full when this share of the bytes is in.
constexpr float kFullBarShare = 0.9f;

/// One line of text, without the line end that an editor adds. A failure is logged after `complaint`.
TaskOf<std::optional<std::string>> FetchText(std::string url, std::string complaint) {
    const auto request =
        WebRequest::Send({.url = url, .timeoutSeconds = kTimeoutSeconds, .maxAnswerSize = kLongestText});
    co_await request;
    if (request->Error().empty()) co_return std::string(Strings::Trim(request->Answer().Text()));
    Log::Error(complaint + ", " + request->Error());
    co_return std::nullopt;
}

void SetEntranceInfo(const std::string& key, const std::string& value) {
    Settings::SetString("Entrance_Info_" + key, value);
}

void ShowProgress(float downloaded, float total) {
    const float bar = total > 0 ? downloaded / (total * kFullBarShare) * 100 : 100;
    LogoLoading::UpdateLoading(bar, Format("{0:F2}m/{1:F2}m", downloaded / kMegabyte, total / kMegabyte));
}

}  // namespace

std::string ResourceBoot::LocalCDNPath() { return Folders::Data() / "localcdn.txt"; }

std::string ResourceBoot::ConfiguredCdnUrl() {
    const std::string url = kCdnUrl.Get();
    return url.empty() || url.ends_with('/') ? url : url + "/";
}

Task ResourceBoot::InitVerRes(std::string cdnUrl) {
    if (Files::Exists(LocalCDNPath())) return GetLocalVersion();
    return cdnUrl.empty() ? LoadShippedRes() : GetVersion(std::move(cdnUrl));
}

Task ResourceBoot::GetLocalVersion() {
    const std::optional<std::string> base =
        co_await FetchText(Url::OfFile(LocalCDNPath()), "GetLocalVersion: Fail to get cdn url from " + LocalCDNPath());
    if (!base) co_return;
    const std::string versionUrl = *base + (build_ == Build::Demo ? "/" : "") + CDNVersionFileName;
    const std::optional<std::string> version =
        co_await FetchText(versionUrl, "GetLocalVersion: Fail to get version file from cdn");
    if (!version) co_return;

    SetEntranceInfo("cdn_url", *base);
    SetEntranceInfo("res_version", *version);
    if (build_ == Build::Live) skipDownload = true;
    co_await LoadRes(*base + "/" + *version + "/");
}

Task ResourceBoot::GetVersion(std::string cdnUrl) {
    const std::string folder = cdnUrl + "dlc/" + AB::Helper::GetPlatformName().value_or("") + "/";
    const std::optional<std::string> version =
        co_await FetchText(folder + CDNVersionFileName, "GetVersion: Fail to get version file from cdn url");
    if (version) SetEntranceInfo("res_version", *version);
    const std::string root = version ? folder + *version + "/" : "/";
    co_await LoadRes(root);
}

Task ResourceBoot::LoadRes(std::string path) {
    AB::Assets::SetAssetPath(path);
    co_await Qelt::WebAssets::Instance()->Initialize();
    co_await AB::Assets::Initialize();
    co_await DownloadRes();
}

Task ResourceBoot::LoadShippedRes() { return LoadRes(Url::OfFile(Folders::Data())); }

Task ResourceBoot::DownloadRes() {
    if (!skipDownload) co_await AB::Bundles::UpgradeChangedBundles(ShowProgress);
}
