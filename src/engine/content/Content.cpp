/*
 * Finds, decodes, creates and caches assets from the mounted sources. A path becomes a Request,
 * which is looked up in the cache; if it is missing, Decode parses the file and Make runs the
 * resulting maker. Load does this in one go, while BackgroundLoad decodes on a worker and leaves
 * the rest to Conclude. The shared ContentState has no lock, so only Decode, which works from its
 * request alone, is handed to workers.
 */
#include "engine/content/Content.h"

#include <malloc.h>

#include <algorithm>
#include <map>
#include <set>

#include "base/Format.h"
#include "base/Guard.h"
#include "base/Immortal.h"
#include "base/Log.h"
#include "base/Strings.h"
#include "engine/object/Asset.h"
#include "engine/tasks/Workers.h"

namespace {

/// The maximum length of a chain of assets that load each other. Limits the stack depth, because damaged files may
/// contain a very long chain.
constexpr size_t kLongestChain = 32;

/// Identifies an asset: the lower-case path, the source that contains the file, and the kind to load it as.
struct Request {
    Content::Source source;
    std::string key;
    const AssetKind* kind;

    std::string Spelling(std::string_view path) const { return source->LabelOf(path).path; }

    // Compares the source and the kind by address. The same path in two bundles, or one picture as
    // texture and as sprite, gives separate cache entries.
    auto operator<=>(const Request&) const = default;
};

struct ContentState {
    // The keys are views, so the texts given to AssetKind must stay alive, as string literals do.
    std::multimap<std::string_view, const AssetKind*> kindsByEnding;
    std::vector<Content::Source> sources;
    // An entry can outlive its asset. Its Ref is then null and counts as not loaded.
    std::map<Request, Ref<Object>> loaded;
    // The requests whose makers are running now, nested in each other. Serves to detect both
    // cycles and long chains.
    std::set<Request> beingMade;
};
Immortal<ContentState> gContent;

const AssetKind* KindOf(std::string_view ending, const ObjectType* type) {
    const auto& kinds = gContent->kindsByEnding;
    const AssetKind* main = nullptr;
    // An unknown extension falls back to the kinds registered for the empty one. If a picture has
    // a Main texture kind and an Other sprite kind, a request for a sprite returns at the exact
    // match; a request without a type ends up with the texture.
    for (auto [entry, end] = kinds.equal_range(kinds.contains(ending) ? ending : ""); entry != end; ++entry) {
        if (&entry->second->type == type) return entry->second;
        if (entry->second->rank == AssetKind::Rank::Main) main = entry->second;
    }
    return main;
}

std::optional<Request> RequestFor(std::string_view path, const ObjectType* type, Content::Source from) {
    std::string key = Strings::ToLower(path);
    const Content::Source source = from ? from : Content::SourceOf(key);
    // A source passed by the caller has not been searched yet, so Has must be asked here. A closed
    // bundle is turned away at this point.
    const AssetKind* kind = source && source->Has(key) ? KindOf(source->LabelOf(key).ending, type) : nullptr;
    if (!kind) return std::nullopt;
    return Request{source, std::move(key), kind};
}

Ref<Object> Cached(const Request& request) {
    const auto& loaded = gContent->loaded;
    const auto found = loaded.find(request);
    return found == loaded.end() ? nullptr : found->second;
}

/// Reads and decodes the asset. Thread-safe. Does not throw: if reading or decoding fails, the returned function throws
/// the error when it is called.
AssetMaker Decode(const Request& request, const std::string& path) {
    try {
        // Dereferencing a failed Result throws, so read errors take the same way as decoding
        // errors.
        return request.kind->decode(path, std::move(*request.source->Read(request.key)));
    } catch (...) {
        // Keeps only the message, which Make logs when it calls the function.
        return [reason = CurrentExceptionMessage()]() -> Ref<Object> { throw std::runtime_error(reason); };
    }
}

// A maker may load other assets, which leads back here before the outer call has ended.
Ref<Object> Make(const Request& request, const std::string& path, const AssetMaker& maker) {
    auto& state = *gContent;
    if (state.beingMade.size() >= kLongestChain) {
        Log::Error(Format("{0}: the chain of assets that need each other is too long", path));
        return {};
    }
    // If A needs B and B needs A, the inner load of A returns null, and B is made without it.
    if (!state.beingMade.insert(request).second) {
        Log::Error(Format("{0}: the asset refers to itself", path));
        return {};
    }
    Ref<Object> made;
    try {
        made = maker();
    } catch (...) {
        Log::Error(Format("{0}: {1}", path, CurrentExceptionMessage()));
    }
    // Reached after an error too, because the exception is caught above. A request left in the set
    // would look like a cycle on the next load.
    state.beingMade.erase(request);
    if (const auto asset = made.As<Asset>(); asset && asset->Name().empty()) asset->SetName(Content::NameOf(path));
    // Assigns instead of inserting, because the key may still hold the null Ref of a destroyed
    // asset. Failures are not cached, so the next load tries again.
    if (made) state.loaded[request] = made;
    return made;
}

Ref<Object> IfOfType(Ref<Object> object, const ObjectType* type) {
    return object && (!type || type->matches(*object)) ? object : nullptr;
}

class BackgroundLoad final : public AssetLoad {
public:
    BackgroundLoad(std::string_view path, const ObjectType* type, std::optional<Request> request)
        : path_(request ? request->Spelling(path) : path), type_(type), request_(std::move(request)) {}

    void Start() {
        if (!request_) return EndWork(Format("there is no asset \"{0}\"", path_));
        // Conclude takes the asset from the cache, so no maker is needed.
        if (Cached(*request_)) return EndWork();
        Workers::Run([self = std::static_pointer_cast<BackgroundLoad>(shared_from_this())] {
            // The maker must be in place before EndWork, because Conclude uses it.
            self->maker_ = Decode(*self->request_, self->path_);
            self->EndWork();
        });
    }

    Ref<Object> Loaded() const override { return loaded_; }

private:
    void Conclude() override {
        // Moved to a local variable so that the decoded data is released when Conclude ends, even
        // by an exception.
        const AssetMaker maker = std::exchange(maker_, nullptr);
        // Fail if the source was unmounted during the load: the asset would not find the other assets of its source.
        if (std::ranges::count(gContent->sources, request_->source) == 0)
            throw std::runtime_error(Format("\"{0}\" was unloaded during the load", path_));
        // Another load may have created the asset in the meantime. Using that one avoids a second
        // copy.
        Ref<Object> object = Cached(*request_);
        // There is no maker if the asset was cached at the start. If it was destroyed since then,
        // it is decoded here.
        if (!object) object = Make(*request_, path_, maker ? maker : Decode(*request_, path_));
        loaded_ = IfOfType(object, type_);
        if (!loaded_) throw std::runtime_error(Format("\"{0}\" is damaged or has another type", path_));
    }

    // Must be declared before request_, because the constructor reads the spelling from the
    // request before moving it.
    std::string path_;
    const ObjectType* type_;
    std::optional<Request> request_;
    AssetMaker maker_;
    Ref<Object> loaded_;
};

}  // namespace

ContentSource::Label ContentSource::LabelOf(std::string_view path) const {
    return {std::string(path), Content::EndingOf(path)};
}

AssetKind::AssetKind(const ObjectType& type, std::vector<std::string_view> endings, Decoder decode, Rank rank)
    : type(type), decode(decode), rank(rank) {
    // Stores the address of the object, so a kind must stay where it is for as long as assets are
    // loaded.
    for (const std::string_view ending : endings) gContent->kindsByEnding.emplace(ending, this);
}

void Content::Mount(Source source) { gContent->sources.push_back(std::move(source)); }

void Content::Unmount(const Source& source, LoadedAssets loadedAssets) {
    auto& state = *gContent;
    // With Keep, the assets live on but leave the cache, so loading them from a source mounted
    // later creates new objects.
    std::erase_if(state.loaded, [&](const auto& entry) {
        if (entry.first.source != source) return false;
        if (loadedAssets == LoadedAssets::Destroy) DestroyNow(entry.second);
        return true;
    });
    // The copy is needed because the argument may refer to an element of this vector, which
    // changes during the erasure.
    std::erase(state.sources, Source(source));
}

std::shared_ptr<Operation> Content::ReleaseUnused() {
    std::erase_if(gContent->loaded, [](const auto& entry) { return !entry.second; });
    return Workers::Start([] {
#ifndef __SANITIZE_ADDRESS__  // The sanitizer replaces the allocator that `malloc_trim` works on.
        malloc_trim(0);
#endif
    });
}

Content::Source Content::SourceOf(std::string_view path) {
    const auto hasPath = [key = Strings::ToLower(path)](const Source& source) { return source->Has(key); };
    const auto& sources = gContent->sources;
    // Searches backwards, so of two sources with the same path the one mounted last wins.
    const auto source = std::find_if(sources.rbegin(), sources.rend(), hasPath);
    return source == sources.rend() ? nullptr : *source;
}

Ref<Object> Content::Load(std::string_view path, const ObjectType* type, Source from) {
    const auto request = RequestFor(path, type, std::move(from));
    if (!request) return {};
    if (const Ref<Object> cached = Cached(*request)) return IfOfType(cached, type);
    const std::string spelling = request->Spelling(path);
    // The type is checked after caching, so an asset of the wrong type stays available for other
    // requests.
    return IfOfType(Make(*request, spelling, Decode(*request, spelling)), type);
}

std::shared_ptr<AssetLoad> Content::LoadInBackground(std::string_view path, const ObjectType* type, Source from) {
    const auto load = std::make_shared<BackgroundLoad>(path, type, RequestFor(path, type, std::move(from)));
    // Not part of the constructor, because shared_from_this works only once a shared_ptr owns the
    // object.
    load->Start();
    return load;
}

Result<Bytes> Content::Read(std::string_view path, Source from) {
    const Source source = from ? std::move(from) : SourceOf(path);
    return source ? source->Read(Strings::ToLower(path)) : Failure{"there is no such file"};
}

Result<Json> Content::ReadJson(std::string_view path) {
    const Result<Bytes> bytes = Read(path);
    if (!bytes) return Failure{bytes.Error()};
    return Json::ParseHandwritten(AsText(*bytes));
}

Json Content::ParseJson(ByteView bytes) { return std::move(*Json::ParseHandwritten(AsText(bytes))); }

std::string Content::NameOf(std::string_view path) {
    // Without a slash, rfind returns npos and adding 1 gives 0, so nothing is removed.
    // "ui/Menu.v2.prefab" gives "Menu.v2".
    path.remove_prefix(path.rfind('/') + 1);
    return std::string(path.substr(0, path.rfind('.')));
}

std::string Content::EndingOf(std::string_view path) {
    // The folder goes first so that its dots do not count: "v1.2/readme" has no extension.
    path.remove_prefix(path.rfind('/') + 1);
    // Without a dot, rfind returns npos, for which substr would throw. The minimum turns it into
    // the end of the text.
    return Strings::ToLower(path.substr(std::min(path.size(), path.rfind('.'))));
}
