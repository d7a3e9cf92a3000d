#pragma once

#include <unordered_map>

#include "core/resources/web/WebAsset.h"
#include "engine/scene/Component.h"

namespace Qelt {

/// Loads pictures, texts and bytes that a server publishes under a URL with a version. The last downloaded version of
/// each URL is cached in a file. This component runs the loads.
class WebAssets : public Component {
public:
    /// Returns the component in the scene, or creates one that survives scene loads.
    static Ref<WebAssets> Instance();

    /// Loads the list of cached files. Before this call, no asset is read from the cache.
    Task Initialize();

    /// Loads a version of the asset at the URL. All callers share the returned object. Throws if the object has another
    /// class than `T`.
    template <std::derived_from<WebAsset> T>
    std::shared_ptr<T> LoadAsset(const std::string& url, const std::string& version, WebAsset::Listener onLoaded) {
        if (!assets_.contains(url)) Add(url, version, std::make_shared<T>());
        const std::shared_ptr<T> asset = std::dynamic_pointer_cast<T>(assets_.at(url));
        if (!asset) throw std::invalid_argument("the web asset " + url + " has another class");
        StartTask(asset->UpdateAsset(version, std::move(onLoaded)));
        return asset;
    }

private:
    void Add(const std::string& url, const std::string& version, std::shared_ptr<WebAsset> asset);
    void WhenApplicationQuits() override;
    void WhenDestroyed() override { assets_.clear(); }

    std::unordered_map<std::string, std::shared_ptr<WebAsset>> assets_;
};

}  // namespace Qelt
