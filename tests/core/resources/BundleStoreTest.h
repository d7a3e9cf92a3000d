#pragma once

#include "core/resources/assets/Assets.h"
#include "core/resources/bundles/Bundles.h"
#include "core/resources/manifest/Helper.h"
#include "engine/bundles/BundleWriter.h"
#include "engine/bundles/ShippedHashes.h"
#include "engine/storage/Folders.h"
#include "tests/support/EngineTest.h"
#include "tests/support/TemporaryFolder.h"
#include "tests/support/TestWebServer.h"

struct TestBundle {
    std::string name;
    /// Content by asset path.
    std::map<std::string, std::string> assets;
    std::vector<std::string> dependencies;
};

/// A program with a shipped store of the test's own making, and a content server with another.
class BundleStoreTest : public EngineTest {
protected:
    BundleStoreTest() {
        Folders::SetData(shipped.Path());
        server.ServeFolder(offered.Path());
        AB::Assets::SetAssetPath(server.Url());
    }

    static void WriteStore(const TemporaryFolder& folder, const std::vector<TestBundle>& bundles) {
        AB::BundleDatas manifest;
        ShippedHashes hashes;
        for (const auto& [name, assets, dependencies] : bundles) {
            BundleWriter writer;
            for (const auto& [path, content] : assets) {
                writer.Add(path, AsBytes(content));
                manifest.Names.Add(path, {.bundleName = name});
            }
            const Bytes file = writer.Finish(dependencies);
            hashes.byBundleName[name] = Hash128::Of(file);
            manifest.Datas.Add(name, {Hash128::Of(file).ToString(), false, name, dependencies, std::ssize(file)});
            folder.Write("AssetBundles/" + name, AsText(file));
        }
        folder.Write("AssetBundles/AssetBundles_size", AsText(manifest.ToFile()));
        folder.Write("AssetBundles/AssetBundles", AsText(hashes.ToBundle()));
    }

    void Start(const std::vector<TestBundle>& shippedBundles, const std::vector<TestBundle>& offeredBundles) {
        WriteStore(shipped, shippedBundles);
        WriteStore(offered, offeredBundles);
        ASSERT_TRUE(RunToEnd(AB::Assets::Initialize()));
    }
    /// With a server that offers nothing new.
    void Start(const std::vector<TestBundle>& bundles) { Start(bundles, bundles); }

    int Downloads(const std::string& bundle) const {
        return static_cast<int>(std::ranges::count(server.RequestedPaths(), "/AssetBundles/" + bundle));
    }

    TemporaryFolder shipped;
    TemporaryFolder offered;
    TestWebServer server;
};
