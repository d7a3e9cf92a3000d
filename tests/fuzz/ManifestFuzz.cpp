// The readers of the bundle manifest and the web-asset manifest. Accepted data must be the same after writing and
// reading it again.

#include <algorithm>
#include <cstdlib>

#include "core/resources/manifest/BundleDatas.h"
#include "core/resources/web/WebAssetsCachingManifest.h"

extern "C" int LLVMFuzzerTestOneInput(const uint8_t* data, size_t size) {
    const ByteView input(data, size);
    (void)AB::BundleDatas::FromFile(input);
    if (const auto manifest = AB::BundleDatas::Deserialize(input)) {
        const auto again = AB::BundleDatas::FromFile(manifest->ToFile());
        if (!std::ranges::equal(again->Datas, manifest->Datas)) std::abort();
        if (!std::ranges::equal(again->Names, manifest->Names)) std::abort();
    }
    using WebManifest = Qelt::WebAssetsCachingManifest;
    if (const auto manifest = WebManifest::Deserialize(input)) {
        if (WebManifest::Deserialize(WebManifest::Serialize(*manifest))->assetCaches != manifest->assetCaches)
            std::abort();
    }
    return 0;
}
