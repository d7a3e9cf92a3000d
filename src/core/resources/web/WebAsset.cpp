/*
 * Loads the content of one URL, one load at a time. A load puts a `QueuedLoad` into `turns_`,
 * waits until it is at the front, and then goes through `ReadCached` or `Download`. Both offer the
 * bytes to a virtual function and call `Take` if it accepts them, so rejected bytes leave the old
 * version and data in place. `Finish` then calls the listeners, which learn the outcome from
 * `state`.
 */
#include "core/resources/web/WebAsset.h"

#include "base/Log.h"
#include "core/resources/web/WebAssetsCaching.h"
#include "engine/web/Url.h"
#include "engine/web/WebRequest.h"

namespace Qelt {
namespace {

void LogFailedDownload(const std::string& url, const std::string& reason) {
    Log::Error("[WebAsset] Failed to download asset " + url + ": " + reason);
}

}  // namespace

/// An entry in the asset's load queue, removed by the destructor.
class WebAsset::QueuedLoad {
public:
    // Keeps the asset alive until the load ends. Throws if no `shared_ptr` holds the asset.
    QueuedLoad(WebAsset& asset, std::string version) : version(std::move(version)), asset_(asset.shared_from_this()) {
        asset.turns_.push_back(this);
    }
    QueuedLoad(const QueuedLoad&) = delete;
    // Also runs when a waiting task is destroyed. Otherwise the loads behind it would wait for a
    // dead entry. After `Finish` it finds nothing to remove.
    ~QueuedLoad() { std::erase(asset_->turns_, this); }

    /// Waits until all earlier loads have finished. Then registers `listener` for the end of this load.
    Task Await(Listener listener) const {
        while (asset_->turns_.front() != this) co_await Wait::NextFrame();
        // Not registered before the wait, because the end of an earlier load calls all registered
        // listeners.
        asset_->RegisterAssetLoadedHandle(std::move(listener));
    }

    /// Leaves the queue before notifying, so that a listener can load the asset again.
    void Finish() const {
        std::erase(asset_->turns_, this);
        asset_->NotifyAssetLoaded();
    }

    const std::string version;

private:
    std::shared_ptr<WebAsset> asset_;
};

Task WebAsset::Load(Listener onLoaded) { return UpdateAsset(version, std::move(onLoaded)); }

Task WebAsset::UpdateAsset(std::string newVersion, Listener onFinished) {
    const bool isUnderWay = state == WebAssetState::Downloading || state == WebAssetState::Loading;
    // Joins the running load only if nothing waits behind it. With version 1 running and 2
    // waiting, a new call for 1 goes to the end of the queue, so that 1 is loaded last.
    if (isUnderWay && turns_.size() == 1 && turns_.front()->version == newVersion) {
        co_return RegisterAssetLoadedHandle(onFinished);
    }
    const QueuedLoad turn(*this, newVersion);
    co_await turn.Await(onFinished);
    // Checked after the wait, because earlier loads may have changed both fields.
    if (state != WebAssetState::Loaded || version != newVersion) {
        co_await ReadCached(newVersion);
        if (state != WebAssetState::Loaded) {
            co_await Download(newVersion, nullptr);
            WriteToCaching();
        }
    }
    turn.Finish();
}

Task WebAsset::DownloadAsset(Callback<float> onDownloading, Listener onAssetDownloaded) {
    const QueuedLoad turn(*this, version);
    co_await turn.Await(onAssetDownloaded);
    co_await Download(version, onDownloading);
    turn.Finish();
}

Task WebAsset::LoadFromCaching(Listener onLoaded) {
    const QueuedLoad turn(*this, version);
    co_await turn.Await(onLoaded);
    co_await ReadCached(version);
    turn.Finish();
}

void WebAsset::WriteToCaching() const {
    if (state != WebAssetState::Loaded) return Log::Error("[WebAsset] Try to write a unloaded asset to caching.");
    WebAssetsCaching::WriteCache(url, version, data);
}

Task WebAsset::ReadCached(std::string wanted) {
    state = WebAssetState::Loading;
    std::optional<Bytes> bytes = co_await WebAssetsCaching::ReadVersion(url, wanted);
    state = WebAssetState::Null;
    if (bytes && OnAssetLoadedFromCaching(*bytes)) Take(wanted, std::move(*bytes));
}

Task WebAsset::Download(std::string wanted, Callback<float> onDownloading) {
    // Without this reset, a bad address would leave an earlier `Loaded` in place and look like a
    // success.
    state = WebAssetState::Null;
    if (!Url::IsWebAddress(url)) co_return LogFailedDownload(url, "this is no web address");
    state = WebAssetState::Downloading;
    const std::shared_ptr<WebRequest> request = WebRequest::Get(url);
    while (!request->IsDone()) {
        Guard([&] { onDownloading(request->Progress()); });
        co_await Wait::EndOfFrame();
    }
    state = WebAssetState::Null;
    // The function gets a view, so the body is still there for `Take` below.
    const Status usable =
        request->Error().empty() ? OnAssetDownloaded(request->Answer().body) : Failure{request->Error()};
    if (!usable) co_return LogFailedDownload(url, usable.Error());
    Take(wanted, std::move(request->Answer().body));
}

void WebAsset::Take(std::string loadedVersion, Bytes bytes) {
    version = std::move(loadedVersion);
    data = std::move(bytes);
    state = WebAssetState::Loaded;
}

}  // namespace Qelt
