/*
 * Stores the bytes of web assets in files, and records in a manifest which version each file
 * holds. Writes and background reads are queued on `fileThread` and run there one after another,
 * while `manifestLock` guards the manifest in memory, which other threads read too. `ReadVersion`
 * asks the manifest before it queues a read, and the queued read asks again before it opens the
 * file. Until `Initialize` has set a manifest, `ReadVersion` returns nothing, and a write stores
 * the file without recording it.
 */
#include "core/resources/web/WebAssetsCaching.h"

#include "base/ActionThread.h"
#include "base/Immortal.h"
#include "base/Log.h"
#include "base/TextDecoding.h"
#include "engine/graphics/assets/Texture.h"
#include "engine/storage/Files.h"
#include "engine/storage/Folders.h"
#include "engine/tasks/Workers.h"

namespace Qelt {
namespace {

using Manifest = WebAssetsCachingManifest;

struct Caching {
    /// Not locked while a file is written, so that `IsVersionCached` does not wait for the write.
    std::mutex manifestLock;
    // Empty until `Initialize` has run. `ChangeManifest` then does nothing, so a saved manifest
    // that was not read yet is not overwritten.
    std::optional<Manifest> manifest;
    /// Runs the background work on the files, in order.
    ActionThread fileThread;
};

Immortal<Caching> gCaching;

// Logs a failure. Callers that ignore the result use this function just for the log.
bool Succeeded(const Status& status) {
    if (!status) Log::Error("[WebAssetsCaching] " + status.Error());
    return bool(status);
}

// Blocks the caller until `work` and the work queued before it are done. The caller must not hold
// `manifestLock`, because the work passed here locks it.
void RunAndWait(std::function<void()> work) {
    gCaching->fileThread.Add(std::move(work));
    gCaching->fileThread.Flush();
}

std::shared_ptr<Operation> RunInBackground(std::function<void()> work) {
    // Queued on the calling thread, so the order of the calls is kept. The worker below only
    // waits, and its operation is done once the work is done.
    gCaching->fileThread.Add(std::move(work));
    return Workers::Start([] { gCaching->fileThread.Flush(); });
}

/// Changes the manifest and saves it. Does nothing if no manifest is loaded. Must be called on `fileThread`.
void ChangeManifest(const std::function<void(Manifest&)>& change) {
    std::unique_lock lock(gCaching->manifestLock);
    if (!gCaching->manifest) return;
    change(*gCaching->manifest);
    // The copy can be written without the lock. Since all changes run on `fileThread`, an older
    // copy cannot overwrite a newer one.
    const Manifest changed = *gCaching->manifest;
    lock.unlock();
    WebAssetsCaching::WriteManifest(changed);
}

// Refuses names that would replace the manifest or mean a folder. For example, the URL "./"
// becomes the name "..".
Status CheckName(const std::string& url) {
    const std::string name = WebAssetsCaching::URLToName(url);
    if (name == WebAssetsCaching::ManifestName || name == "." || name == ".." || name.find('\0') != name.npos) {
        return Failure{"No file may be named " + name};
    }
    return {};
}

void Write(const std::string& url, const std::string& version, ByteView bytes) {
    const Files::Path file = WebAssetsCaching::GetAssetPath(url);
    ChangeManifest([&](Manifest& manifest) {
        // Compares paths and not URLs, because the file may belong to another URL. "a:b" and "a/b"
        // both become "a.b", so writing one must also remove the entry of the other.
        std::erase_if(manifest.assetCaches,
                      [&](const WebAssetCache& entry) { return WebAssetsCaching::GetAssetPath(entry.url) == file; });
    });
    // After a failed write the URL stays out of the manifest, so the asset counts as not cached.
    if (Succeeded(Files::Write(file, bytes)))
        ChangeManifest([&](Manifest& manifest) { manifest.WriteCache(url, version); });
}

}  // namespace

std::filesystem::path WebAssetsCaching::CachingPath() { return Folders::Persistent() / "WebAssets"; }

std::string WebAssetsCaching::URLToName(std::string url) {
    std::ranges::replace(url, ':', '.');
    std::ranges::replace(url, '/', '.');
    return url;
}

std::filesystem::path WebAssetsCaching::GetAssetPath(const std::string& url) { return CachingPath() / URLToName(url); }

Task WebAssetsCaching::Initialize() {
    RunAndWait([] {
        const std::lock_guard lock(gCaching->manifestLock);
        // A missing file gives an empty manifest without an error in the log. An unreadable file
        // is logged by `ReadManifest`. In both cases a manifest exists afterwards, so later writes
        // are recorded.
        gCaching->manifest =
            (Files::Exists(CachingPath() / ManifestName) ? ReadManifest() : std::nullopt).value_or(Manifest());
    });
    co_await Wait::NextFrame();
}

bool WebAssetsCaching::IsVersionCached(const std::string& url, const std::string& version) {
    const std::lock_guard lock(gCaching->manifestLock);
    return gCaching->manifest && gCaching->manifest->IsVersionCached(url, version);
}

void WebAssetsCaching::WriteCache(const std::string& url, const std::string& version, std::optional<Bytes> bytes) {
    if (url.empty() || version.empty() || !bytes) return Log::Error("[WebAssetsCaching] Illegal arguments.");
    if (!Succeeded(CheckName(url))) return;
    gCaching->fileThread.Add([url, version, bytes = std::move(*bytes)] { Write(url, version, bytes); });
}

void WebAssetsCaching::WriteCache(const std::string& url, const std::string& version, std::string_view text) {
    WriteCache(url, version, ToBytes(text));
}

TaskOf<std::optional<Bytes>> WebAssetsCaching::ReadVersion(std::string url, std::string version) {
    if (!IsVersionCached(url, version)) co_return std::nullopt;
    // Shared with the queued work, which can therefore still store its result if this coroutine is
    // destroyed while it waits.
    const auto bytes = std::make_shared<std::optional<Bytes>>();
    const std::shared_ptr<Operation> reading = RunInBackground([url, version, bytes] {
        // Check again, because a write that was queued before this read may have replaced the file.
        if (IsVersionCached(url, version)) *bytes = LoadFromCache(url);
    });
    co_await reading;
    co_return std::move(*bytes);
}

// Reads on the calling thread and does not ask the manifest, so the file may hold any version.
std::optional<Bytes> WebAssetsCaching::LoadFromCache(const std::string& url) {
    if (!Succeeded(CheckName(url))) return std::nullopt;
    Result<Bytes> bytes = Files::Read(GetAssetPath(url));
    if (bytes) return std::move(*bytes);
    Log::Warning("[WebAssetsCaching] " + bytes.Error());
    return std::nullopt;
}

void WebAssetsCaching::LoadFromCache(const std::string& url, Callback<const std::optional<Bytes>&> onLoad) {
    const auto bytes = std::make_shared<std::optional<Bytes>>();
    RunInBackground([url, bytes] { *bytes = LoadFromCache(url); })->WhenDone([bytes, onLoad] { onLoad(*bytes); });
}

void WebAssetsCaching::LoadTexture(const std::string& url, Callback<Ref<Texture>> onLoad) {
    LoadFromCache(url, [url, onLoad](const std::optional<Bytes>& bytes) {
        if (!bytes) return onLoad(nullptr);
        const Result<Ref<Texture>> texture = Texture::FromFile(url, *bytes);
        // Called for the log only; the listener gets null below.
        if (!texture) Succeeded(Failure{texture.Error()});
        onLoad(texture ? *texture : nullptr);
    });
}

void WebAssetsCaching::LoadText(const std::string& url, Callback<const std::optional<std::string>&> onLoad) {
    LoadFromCache(url, [onLoad](const std::optional<Bytes>& bytes) {
        onLoad(bytes ? std::optional(DecodeText(*bytes)) : std::nullopt);
    });
}

std::optional<Manifest> WebAssetsCaching::ReadManifest() {
    const Result<Bytes> file = Files::Read(CachingPath() / ManifestName);
    Result<Manifest> manifest = file ? Manifest::Deserialize(*file) : Failure{file.Error()};
    if (manifest) return std::move(*manifest);
    Log::Error("[WebAssetsCaching] The manifest cannot be read: " + manifest.Error());
    return std::nullopt;
}

void WebAssetsCaching::WriteManifest(const Manifest& manifest) {
    Succeeded(Files::Write(CachingPath() / ManifestName, Manifest::Serialize(manifest)));
}

void WebAssetsCaching::SaveManifest() {
    // The empty change makes `ChangeManifest` save the manifest as it is. If none is loaded, the
    // saved file stays untouched.
    RunAndWait([] { ChangeManifest([](Manifest&) {}); });
}

void WebAssetsCaching::ClearCache(int) {
    RunAndWait([] {
        std::vector<WebAssetCache> entries;
        // The emptied manifest is saved before the files are deleted. If the process ends in
        // between, files may remain, but the manifest lists none that is gone.
        ChangeManifest([&](Manifest& manifest) { entries.swap(manifest.assetCaches); });
        for (const WebAssetCache& entry : entries) {
            // The entries may come from a file, so their names are checked again. An entry with
            // the manifest's own name would otherwise delete the manifest that was just saved.
            if (CheckName(entry.url)) Succeeded(Files::Remove(GetAssetPath(entry.url)));
        }
    });
}

}  // namespace Qelt
