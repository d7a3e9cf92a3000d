#pragma once

#include "engine/bundles/BundleFile.h"
#include "engine/content/Content.h"

/// An open bundle. It is a source of `Content` until it is closed, so that other assets can refer to its assets.
class MountedBundle final : public ContentSource, public std::enable_shared_from_this<MountedBundle> {
public:
    static Result<std::shared_ptr<MountedBundle>> Open(const std::string& file);
    static std::shared_ptr<MountedBundle> Mount(BundleFile file);

    // The load functions search only this bundle. After `Close`, they find no asset.

    template <class T>
    Ref<T> Load(std::string_view path) const {
        return Load(path, &TypeOf<T>()).template As<T>();
    }
    Ref<Object> Load(std::string_view path, const ObjectType* type) const;
    std::shared_ptr<AssetLoad> LoadInBackground(std::string_view path, const ObjectType* type) const;

    void Close(Content::LoadedAssets loadedAssets);

    bool Has(const std::string& path) const override { return isOpen_ && file_.Find(path); }
    Label LabelOf(std::string_view path) const override;
    Result<Bytes> Read(const std::string& path) const override;

private:
    explicit MountedBundle(BundleFile file) : file_(std::move(file)) {}

    const BundleFile file_;
    bool isOpen_ = true;
};
