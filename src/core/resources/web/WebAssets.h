#pragma once

#include <unordered_map>

#include "core/resources/web/WebAsset.h"
#include "engine/scene/Component.h"

namespace Qelt {

/// Pictures, texts and bytes that a server publishes under a URL with a version: each is downloaded once and then kept
/// in a file. The loads run on this one component.
class WebAssets : public Component {
public:
    /// The one in the scene, or else a new one that survives scene loads.
    static Ref<WebAssets> Instance();

    /// Loads the list of cached files; until then everything is downloaded.
    Task Initialize();

    /// The URL's one asset. Throws, loading nothing, if that is of another class.
    template <std::derived_from<WebAsset> T>
    std::shared_ptr<T> LoadAsset(const std::string& url, const std::string& version, WebAsset::Listener onLoaded) {
        if (!assets_.contains(url)) Add(url, version, std::make_shared<T>());
        const std::shared_ptr<T> asset = std::dynamic_pointer_cast<T>(assets_.at(url));
        if (!asset) throw std::invalid_argument("the web asset " + url + " is of another class");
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
