#pragma once

#include <functional>
#include <memory>

#include "base/Bytes.h"
#include "engine/object/ObjectType.h"
#include "engine/tasks/Operation.h"

/// A source of asset files, for example a bundle. `Content` passes lower-case paths to `Has` and `Read`, and also calls
/// `Read` on worker threads.
class ContentSource {
public:
    struct Label {
        /// In the original letter case, because the asset's name is taken from the path.
        std::string path;
        /// The file extension that selects the decoder, in lower case, such as ".prefab".
        std::string ending;
    };

    virtual ~ContentSource() = default;
    virtual bool Has(const std::string& path) const = 0;
    /// The default implementation returns `path` and the extension of `path`.
    virtual Label LabelOf(std::string_view path) const;
    virtual Result<Bytes> Read(const std::string& path) const = 0;
};

/// Creates the asset from decoded data. Called on the main thread.
using AssetMaker = std::function<Ref<Object>()>;

/// A kind of asset, registered by the constructor. `decode` parses the file, possibly on a worker thread, and returns
/// an `AssetMaker`, which creates the asset. Both throw if the data is invalid. Files with an unknown extension are
/// loaded as `TextAsset`s.
struct AssetKind {
    /// Several kinds can share a file extension: a picture can be loaded as a texture or as a sprite. An `Other` kind
    /// is used only if the caller requests its exact type. All other requests use the `Main` kind.
    enum class Rank { Main, Other };
    using Decoder = AssetMaker (*)(const std::string& path, Bytes bytes);

    AssetKind(const ObjectType& type, std::vector<std::string_view> endings, Decoder decode, Rank rank = Rank::Main);

    const ObjectType& type;
    Decoder decode;
    Rank rank;
};

class AssetLoad : public Operation {
public:
    /// Null while the load is running and if it has failed.
    virtual Ref<Object> Loaded() const = 0;
};

/// Loads assets by path, in any letter case, from the mounted sources. If several sources contain the path, the last
/// mounted one is used. A loaded asset is cached until it is destroyed or its source is unmounted. `Load` returns null
/// if the asset is missing, damaged or of another type, and logs an error if it is damaged.
class Content {
public:
    using Source = std::shared_ptr<const ContentSource>;
    enum class LoadedAssets { Keep, Destroy };

    static void Mount(Source source);
    static void Unmount(const Source& source, LoadedAssets loadedAssets);
    /// Returns unused heap memory to the system, for example after assets were destroyed. Does not unload assets:
    /// `Ref`s are not counted, so the engine cannot detect which assets are unused.
    static std::shared_ptr<Operation> ReleaseUnused();
    /// Returns the source from which the path is loaded; null if no source contains the path.
    static Source SourceOf(std::string_view path);
    static bool Exists(std::string_view path) { return SourceOf(path) != nullptr; }

    template <class T>
    static Ref<T> Load(std::string_view path) {
        return Load(path, &TypeOf<T>()).template As<T>();
    }
    /// Without a type, loads the file as its `Main` kind (see `AssetKind::Rank`). With `from`, searches only that
    /// source.
    static Ref<Object> Load(std::string_view path, const ObjectType* type = nullptr, Source from = nullptr);
    /// Reads and decodes the asset on a worker thread. The load is never done when this function returns, even if the
    /// asset is cached. Fails if the source is unmounted before the load is done.
    static std::shared_ptr<AssetLoad> LoadInBackground(std::string_view path, const ObjectType* type = nullptr,
                                                       Source from = nullptr);

    /// With `from`, reads from that source, even if it is not mounted.
    static Result<Bytes> Read(std::string_view path, Source from = nullptr);
    static Result<Json> ReadJson(std::string_view path);
    /// Like `Json::ParseHandwritten`, but throws on failure.
    static Json ParseJson(ByteView bytes);
    /// Returns the file name without folder and extension.
    static std::string NameOf(std::string_view path);
    /// Returns the extension in lower case, including the dot; an empty text if there is none.
    static std::string EndingOf(std::string_view path);
};
