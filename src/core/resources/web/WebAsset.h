#pragma once

#include <deque>
#include <optional>

#include "base/Bytes.h"
#include "base/Result.h"
#include "engine/object/CallbackList.h"
#include "engine/tasks/Task.h"

namespace Qelt {

/// `Null` is also the state after a download that failed.
enum class WebAssetState { Null, Downloading, Loading, Loaded };

/// What lives at one URL, shared by all who ask for it. It loads one version at a time, in the order in which they were
/// asked for, and each caller hears of the load it asked for, whether that succeeded or not. A failure leaves version
/// and content as they were. It must be held by a `shared_ptr`.
class WebAsset : public std::enable_shared_from_this<WebAsset> {
public:
    using Listener = Callback<WebAsset&>;

    virtual ~WebAsset() = default;

    std::string url;
    std::string version;
    WebAssetState state = WebAssetState::Null;
    std::optional<Bytes> data;

    /// Gets `version` from the cache, or else downloads and caches it.
    Task Load(Listener onLoaded);
    /// Gets `newVersion` as `Load` would. One that is loaded already is answered at once.
    Task UpdateAsset(std::string newVersion, Listener onFinished);
    /// Downloads `version`, cached or not, without caching it.
    Task DownloadAsset(Callback<float> onDownloading, Listener onAssetDownloaded);
    /// Reads `version` from the cache alone.
    Task LoadFromCaching(Listener onLoaded);
    void WriteToCaching() const;

    /// Called at the end of the load in progress, or else of the next one.
    void RegisterAssetLoadedHandle(Listener handle) { assetLoadedHandles_.Add(std::move(handle)); }
    void NotifyAssetLoaded() { std::exchange(assetLoadedHandles_, {}).Invoke(*this); }
    /// An asset is kept for the life of the process, so this does nothing.
    void Unload() {}

protected:
    /// Where a derived class makes something of the bytes. Bytes that it refuses count as a failed load.
    virtual Status OnAssetDownloaded(ByteView /*body*/) { return {}; }
    virtual Status OnAssetLoadedFromCaching(ByteView /*bytes*/) { return {}; }

private:
    class Turn;

    Task ReadCached(std::string wanted);
    Task Download(std::string wanted, Callback<float> onDownloading);
    void Take(std::string loadedVersion, Bytes bytes);

    CallbackList<WebAsset&> assetLoadedHandles_;
    /// The loads that are running or waiting, oldest first.
    std::deque<const Turn*> turns_;
};

}  // namespace Qelt
