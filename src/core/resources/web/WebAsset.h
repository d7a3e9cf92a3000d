#pragma once

#include <deque>
#include <optional>

#include "base/Bytes.h"
#include "base/Result.h"
#include "engine/object/CallbackList.h"
#include "engine/tasks/Task.h"

namespace Qelt {

/// `Null` is also the state after a failed load.
enum class WebAssetState { Null, Downloading, Loading, Loaded };

/// The content of a URL, shared by all callers. Loads one version at a time, in the order of the calls, and notifies
/// each caller when its load has succeeded or failed. A failure keeps the previous version and content. Must be held by
/// a `shared_ptr`.
class WebAsset : public std::enable_shared_from_this<WebAsset> {
public:
    using Listener = Callback<WebAsset&>;

    virtual ~WebAsset() = default;

    std::string url;
    std::string version;
    WebAssetState state = WebAssetState::Null;
    std::optional<Bytes> data;

    /// If `version` is not loaded yet, reads it from the cache, or downloads and caches it.
    Task Load(Listener onLoaded);
    /// Loads `newVersion` as `Load` does. Calls `onFinished` immediately if `newVersion` is already loaded and no other
    /// load is running.
    Task UpdateAsset(std::string newVersion, Listener onFinished);
    /// Always downloads `version`, and does not cache it.
    Task DownloadAsset(Callback<float> onDownloading, Listener onAssetDownloaded);
    /// Reads `version` from the cache only.
    Task LoadFromCaching(Listener onLoaded);
    void WriteToCaching() const;

    /// Calls `handle` when the current load finishes. If no load is running, waits for the next load.
    void RegisterAssetLoadedHandle(Listener handle) { assetLoadedHandles_.Add(std::move(handle)); }
    void NotifyAssetLoaded() { std::exchange(assetLoadedHandles_, {}).Invoke(*this); }
    /// Does nothing: `WebAssets` keeps the asset until `WebAssets` is initialized again or destroyed.
    void Unload() {}

protected:
    // Derived classes decode the bytes in these functions. If a function returns an error, the bytes are not used.

    virtual Status OnAssetDownloaded(ByteView /*body*/) { return {}; }
    virtual Status OnAssetLoadedFromCaching(ByteView /*bytes*/) { return {}; }

private:
    class QueuedLoad;

    Task ReadCached(std::string wanted);
    Task Download(std::string wanted, Callback<float> onDownloading);
    void Take(std::string loadedVersion, Bytes bytes);

    CallbackList<WebAsset&> assetLoadedHandles_;
    /// The running load and the waiting loads, oldest first.
    std::deque<const QueuedLoad*> turns_;
};

}  // namespace Qelt
