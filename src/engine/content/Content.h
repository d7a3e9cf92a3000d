#pragma once

#include <functional>
#include <memory>

#include "base/Bytes.h"
#include "engine/object/ObjectType.h"
#include "engine/tasks/Operation.h"

/// Where the bytes of assets come from. Paths arrive in lower case; workers call `Read` too.
class ContentSource {
public:
    /// The spelling that an asset is named after, and the ending, in lower case, that tells its kind.
    struct Label {
        std::string path;
        std::string ending;
    };

    virtual ~ContentSource() = default;
    virtual bool Has(const std::string& path) const = 0;
    /// For a source that knows no better: the path as it was asked for, and its own ending.
    virtual Label LabelOf(std::string_view path) const;
    virtual Result<Bytes> Read(const std::string& path) const = 0;
};

/// The main thread's half of a load: makes the object from what was decoded.
using AssetMaker = std::function<Ref<Object>()>;

/// One kind of asset, declared as a constant beside its class. `decode` may run on a worker; both halves throw at data
/// they cannot use. A file of no known ending is a `TextAsset`.
struct AssetKind {
    /// Where a file answers as several kinds, a load that names none of them gets the main one.
    enum class Rank { Main, Other };
    using Decoder = AssetMaker (*)(const std::string& path, Bytes bytes);

    AssetKind(const ObjectType& type, std::vector<std::string_view> endings, Decoder decode, Rank rank = Rank::Main);

    const ObjectType& type;
    Decoder decode;
    Rank rank;
};

class AssetLoad : public Operation {
public:
    /// Empty until the load is done, and when it failed.
    virtual Ref<Object> Loaded() const = 0;
};

/// Assets by path, in any letter case, from the sources that are mounted; the latest source that has a path answers.
/// Each is decoded once and then shared. A missing asset, or one of another kind, gives nothing; a broken one is
/// logged as well.
class Content {
public:
    using Source = std::shared_ptr<const ContentSource>;
    enum class LoadedAssets { Keep, Destroy };

    static void Mount(Source source);
    static void Unmount(const Source& source, LoadedAssets loadedAssets);
    /// Gives the memory of destroyed assets back to the system. Living ones stay: a `Ref` is not counted, so nobody
    /// can tell that an asset is out of use.
    static std::shared_ptr<Operation> ReleaseUnused();
    static bool Exists(std::string_view path);

    template <class T>
    static Ref<T> Load(std::string_view path) {
        return Load(path, &TypeOf<T>()).template As<T>();
    }
    /// Without a type: the file's main object. With `from`: out of that source, whichever others have the path.
    static Ref<Object> Load(std::string_view path, const ObjectType* type = nullptr, Source from = nullptr);
    /// Reads and decodes on a worker. Never done inside this call, even for an asset that is loaded already.
    static std::shared_ptr<AssetLoad> LoadInBackground(std::string_view path, const ObjectType* type = nullptr,
                                                       Source from = nullptr);

    static Result<Bytes> Read(std::string_view path);
    static Result<Json> ReadJson(std::string_view path);
    /// For decoders of hand-written JSON: throws when it is malformed.
    static Json ParseJson(ByteView bytes);
    /// The file's name without folder and ending.
    static std::string NameOf(std::string_view path);
    /// In lower case and with its dot; empty if there is none.
    static std::string EndingOf(std::string_view path);
};
