/*
 * Connects an opened bundle file to Content, which finds assets through Has, LabelOf and Read.
 * Loads go through Content with this bundle as the only source, so they share its cache. Mount is
 * the way to create an object, because shared_from_this needs an owning shared_ptr.
 */
#include "engine/bundles/MountedBundle.h"

Result<std::shared_ptr<MountedBundle>> MountedBundle::Open(const std::string& file) {
    Result<BundleFile> opened = BundleFile::Open(file);
    if (!opened) return Failure{opened.Error()};
    return Mount(std::move(*opened));
}

std::shared_ptr<MountedBundle> MountedBundle::Mount(BundleFile file) {
    const std::shared_ptr<MountedBundle> bundle(new MountedBundle(std::move(file)));
    Content::Mount(bundle);
    return bundle;
}

Ref<Object> MountedBundle::Load(std::string_view path, const ObjectType* type) const {
    return Content::Load(path, type, shared_from_this());
}

std::shared_ptr<AssetLoad> MountedBundle::LoadInBackground(std::string_view path, const ObjectType* type) const {
    return Content::LoadInBackground(path, type, shared_from_this());
}

void MountedBundle::Close(Content::LoadedAssets loadedAssets) {
    // Makes Has return false, so new loads fail even if the caller keeps the bundle. Read ignores
    // the flag, so a background load that is already decoding can still finish reading.
    isOpen_ = false;
    Content::Unmount(shared_from_this(), loadedAssets);
}

ContentSource::Label MountedBundle::LabelOf(std::string_view path) const {
    const BundleFile::Entry* entry = file_.Find(path);
    // The kind comes from the index and may differ from the path's extension.
    return entry ? Label{entry->path, entry->kind} : ContentSource::LabelOf(path);
}

Result<Bytes> MountedBundle::Read(const std::string& path) const {
    const BundleFile::Entry* entry = file_.Find(path);
    if (!entry) return Failure{"the bundle has no such asset"};
    return BundleFile::Read(*entry);
}
