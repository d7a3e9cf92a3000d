/*
 * Converts the list of hashes to a bundle with a single text asset and back. FromBundle passes on
 * errors of the bundle or the asset, but skips lines without a blank.
 */
#include "engine/bundles/ShippedHashes.h"

#include "base/Strings.h"
#include "engine/bundles/BundleWriter.h"

namespace {

/// The asset is a text with a line for each bundle: hash, space, name.
constexpr char kAssetPath[] = "hashes.txt";

}  // namespace

Bytes ShippedHashes::ToBundle() const {
    std::string lines;
    // The map is sorted by name, so equal lists give equal text.
    for (const auto& [name, hash] : byBundleName) lines += hash.ToString() + " " + name + "\n";
    BundleWriter bundle;
    bundle.Add(kAssetPath, AsBytes(lines));
    return bundle.Finish();
}

Result<ShippedHashes> ShippedHashes::FromBundle(Bytes file) {
    const Result<BundleFile> bundle = BundleFile::FromBytes(SharedBytes::Own(std::move(file)));
    if (!bundle) return Failure{bundle.Error()};
    const BundleFile::Entry* entry = bundle->Find(kAssetPath);
    if (!entry) return Failure{"the bundle contains no list of hashes"};
    const Result<Bytes> lines = BundleFile::Read(*entry);
    if (!lines) return Failure{lines.Error()};

    ShippedHashes hashes;
    for (const std::string_view line : Strings::Split(AsText(*lines), '\n')) {
        // The first blank separates the parts. A hash has none, so a name may contain blanks:
        // "<hash> my bundle" gives "my bundle".
        const size_t blank = line.find(' ');
        // Also skips an empty piece after the last line break.
        if (blank != line.npos)
            hashes.byBundleName.emplace(line.substr(blank + 1), Hash128::Parse(line.substr(0, blank)));
    }
    return hashes;
}
