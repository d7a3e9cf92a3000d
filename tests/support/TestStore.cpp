/*
 * Packs each test bundle, writes it to the folder and enters it in two indexes. The indexes are
 * written last, when the loop has entered all bundles.
 */
#include "tests/support/TestStore.h"

#include "core/resources/manifest/BundleDatas.h"
#include "engine/bundles/BundleWriter.h"
#include "engine/bundles/ShippedHashes.h"

void WriteStore(const TemporaryFolder& folder, const std::vector<TestBundle>& bundles) {
    AB::BundleDatas manifest;
    ShippedHashes hashes;
    for (const auto& [name, assets, dependencies] : bundles) {
        BundleWriter writer;
        for (const auto& [path, content] : assets) {
            writer.Add(path, AsBytes(content));
            // Records which bundle holds the asset, so that it can be found by its path alone.
            manifest.Names.Add(path, {.bundleName = name});
        }
        // The hashes and the size are taken from the finished bytes, so they match the file that
        // is written below.
        const Bytes file = writer.Finish(dependencies);
        hashes.byBundleName[name] = Hash128::Of(file);
        manifest.Datas.Add(name, {Hash128::Of(file).ToString(), false, name, dependencies, std::ssize(file)});
        folder.Write("AssetBundles/" + name, AsText(file));
    }
    folder.Write("AssetBundles/AssetBundles_size", AsText(manifest.ToFile()));
    folder.Write("AssetBundles/AssetBundles", AsText(hashes.ToBundle()));
}
