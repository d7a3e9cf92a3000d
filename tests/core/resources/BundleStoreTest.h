#pragma once

#include "core/resources/assets/Assets.h"
#include "core/resources/bundles/Bundles.h"
#include "core/resources/manifest/Helper.h"
#include "engine/storage/Folders.h"
#include "tests/support/EngineTest.h"
#include "tests/support/TestStore.h"
#include "tests/support/web/TestWebServer.h"

/// A program with a shipped store created by the test, and a content server with another one.
class BundleStoreTest : public EngineTest {
protected:
    BundleStoreTest() {
        Folders::SetData(shipped.Path());
        server.ServeFolder(offered.Path());
        AB::Assets::SetAssetPath(server.Url());
    }

    void Start(const std::vector<TestBundle>& shippedBundles, const std::vector<TestBundle>& offeredBundles) {
        WriteStore(shipped, shippedBundles);
        WriteStore(offered, offeredBundles);
        ASSERT_TRUE(RunToEnd(AB::Assets::Initialize()));
    }
    /// Starts with a server that offers the shipped bundles.
    void Start(const std::vector<TestBundle>& bundles) { Start(bundles, bundles); }

    int Downloads(const std::string& bundle) const {
        return static_cast<int>(std::ranges::count(server.RequestedPaths(), "/AssetBundles/" + bundle));
    }

    TemporaryFolder shipped;
    TemporaryFolder offered;
    TestWebServer server;
};
