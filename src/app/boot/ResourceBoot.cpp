#include "app/boot/ResourceBoot.h"

#include "app/boot/ContentCheck.h"
#include "app/loading/LogoLoading.h"
#include "base/Format.h"
#include "base/Log.h"
#include "base/Strings.h"
#include "core/entrance/Entrance.h"
#include "core/resources/assets/Assets.h"
#include "core/resources/bundles/Bundles.h"
#include "core/resources/manifest/Helper.h"
#include "core/resources/web/WebAssets.h"
#include "engine/storage/Files.h"
#include "engine/storage/Folders.h"
#include "engine/web/Url.h"
#include "engine/web/WebRequest.h"

namespace {

/// Replaces the address of the content server if the server or its content cannot be used. There are no bundles at this
/// address, so the content on the device is used.
constexpr char kNoBundleRoot[] = "/";
constexpr float kTimeoutSeconds = 3;
constexpr size_t kLongestText = 4096;
constexpr float kMegabyte = 1024 * 1024;
/// The progress bar is full when this fraction of the bytes is downloaded.
constexpr float kFullBarShare = 0.9f;

/// Downloads a text and removes white space at both ends. If this fails, logs `complaint` and the reason and returns
/// nothing.
TaskOf<std::optional<std::string>> FetchText(std::string url, std::string complaint) {
    const auto request =
        WebRequest::Send({.url = url, .timeoutSeconds = kTimeoutSeconds, .maxAnswerSize = kLongestText});
    co_await request;
    if (request->Error().empty()) co_return std::string(Strings::Trim(request->Answer().Text()));
    Log::Error(complaint + ", " + request->Error());
    co_return std::nullopt;
}

/// True if the text can be a version, which is the name of a folder on the content server. Rejects error pages, and
/// paths to other folders.
bool IsVersion(std::string_view text) {
    const auto isOdd = [](unsigned char letter) { return letter <= ' ' || letter > '~'; };
    return !text.empty() && !text.starts_with('.') && text.find_first_of("/\\?#%<>{}") == text.npos &&
           std::ranges::none_of(text, isOdd);
}

TaskOf<std::optional<std::string>> FetchVersion(std::string url, std::string complaint) {
    const std::optional<std::string> text = co_await FetchText(url, complaint);
    if (!text || IsVersion(*text)) co_return text;
    Log::Error(complaint + ", the answer is not a version");
    co_return std::nullopt;
}

void ShowProgress(float downloaded, float total) {
    const float bar = total > 0 ? downloaded / (total * kFullBarShare) * 100 : 100;
    LogoLoading::UpdateLoading(bar, Format("{0:F2}m/{1:F2}m", downloaded / kMegabyte, total / kMegabyte));
}

}  // namespace

std::string ResourceBoot::LocalCDNPath() { return Folders::Data() / "localcdn.txt"; }

Task ResourceBoot::InitVerRes(std::string cdnUrl) {
    if (Files::Exists(LocalCDNPath())) return GetLocalVersion();
    return GetVersion(std::move(cdnUrl));
}

Task ResourceBoot::GetLocalVersion() {
    const std::optional<std::string> base =
        co_await FetchText(Url::OfFile(LocalCDNPath()), "GetLocalVersion: Fail to get cdn url from " + LocalCDNPath());
    if (!base) co_return;
    const std::string versionUrl = *base + (build_ == Build::Demo ? "/" : "") + CDNVersionFileName;
    const std::optional<std::string> version =
        co_await FetchVersion(versionUrl, "GetLocalVersion: Fail to get version file from cdn");
    if (!version) co_return;

    Qelt::Entrance::SetEntranceInfo("cdn_url", *base);
    Qelt::Entrance::SetEntranceInfo("res_version", *version);
    if (build_ == Build::Live) skipDownload = true;
    co_await LoadRes(*base + "/" + *version + "/");
}

Task ResourceBoot::GetVersion(std::string cdnUrl) {
    const std::string folder = cdnUrl + "dlc/" + AB::Helper::GetPlatformName().value_or("") + "/";
    const std::string complaint = "GetVersion: Fail to get version file from cdn url";
    std::optional<std::string> version;
    if (Url::IsWebAddress(cdnUrl)) {
        version = co_await FetchVersion(folder + CDNVersionFileName, complaint);
    } else {
        Log::Error(complaint + ", the entrance named no content server");
    }
    if (!version) co_return co_await Open(kNoBundleRoot);
    Qelt::Entrance::SetEntranceInfo("res_version", *version);
    co_await LoadRes(folder + *version + "/");
}

Task ResourceBoot::LoadRes(std::string path) {
    co_await Open(path);
    const Status usable = co_await ContentCheck::CheckTables();
    if (usable) co_return AB::Bundles::KeepContent();
    Log::Error("The content of " + path + " is not used: " + usable.Error());
    co_await Open(kNoBundleRoot);
}

Task ResourceBoot::Open(std::string path) {
    AB::Assets::SetAssetPath(path);
    co_await Qelt::WebAssets::Instance()->Initialize();
    co_await AB::Assets::Initialize();
    co_await DownloadRes();
}

Task ResourceBoot::LoadShippedRes() { return Open(Url::OfFile(Folders::Data())); }

Task ResourceBoot::DownloadRes() {
    if (!skipDownload) co_await AB::Bundles::UpgradeChangedBundles(ShowProgress);
}
