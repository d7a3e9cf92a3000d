/*
 * Gathers the non-ASCII characters of the job's text assets once, then replaces each font
 * description with a font asset that is cut only when its content is requested. The description
 * itself is parsed at once, because its rules and the gathered characters feed the new asset's
 * fingerprint. The fonts are added before the ".font" files are checked, so those files may name
 * fonts created in the same run.
 */
#include "packer/steps/Fonts.h"

#include <algorithm>

#include "base/Format.h"
#include "base/Utf.h"
#include "engine/storage/Files.h"
#include "packer/steps/FontSubset.h"

namespace Packer {
namespace {

constexpr std::string_view kTextKinds[] = {".json", ".tsv", ".txt", ".xml"};

/// Returns each non-ASCII character in the content's texts, sorted and without duplicates.
std::string UsedCharacters(PackJob& job) {
    // The sorted set makes the result independent of the order of the assets, so the same
    // characters give the same font fingerprints.
    std::set<char32_t> used;
    for (const PackedAsset* asset : job.assets.All()) {
        if (!asset->document && std::ranges::count(kTextKinds, asset->Kind()) == 0) continue;
        const Bytes text = asset->make();
        for (size_t next = 0; next < text.size();) {
            if (const char32_t character = Utf::Next(AsText(text), next); character > 0x7F) used.insert(character);
        }
    }
    std::string listed;
    for (const char32_t character : used) Utf::Append(listed, character);
    return listed;
}

Bytes Cut(const FontSubset& subset, std::string_view used) {
    std::set<char32_t> characters = std::move(*subset.Characters());
    // `Utf::Next` advances `next` itself, which is why the loop has no increment.
    for (size_t next = 0; next < used.size();) characters.insert(Utf::Next(used, next));
    return std::move(*subset.Cut(*Files::Read(subset.source), characters));
}

PackedAsset ToFont(const PackedAsset& subset, const std::string& used) {
    const FontSubset rules = *FromJson<FontSubset>(*Json::ParseHandwritten(AsText(subset.make())));
    const std::string fontSize = ToText(std::filesystem::file_size(rules.source));
    // The fingerprint includes `used`, so a new character in any scanned text changes the
    // fingerprint of each font made here.
    return {.path = std::filesystem::path(subset.path).replace_extension(".ttf"),
            .source = subset.source,
            .fingerprint = Fingerprint({subset.fingerprint, fontSize, used}),
            .make = [rules, used] { return Cut(rules, used); }};
}

void CheckPaths(const PackedAsset& font, PackJob& job) {
    const Json fields = *Json::ParseHandwritten(AsText(font.make()));
    Json::Array paths = fields["faces"].AsArray();
    // The optional bold path joins the faces, so that one loop checks them all.
    if (const Json* bold = fields.Find("bold")) paths.push_back(*bold);
    for (const Json& path : paths) {
        if (!job.assets.Find(path.AsString()))
            job.problems.Add(font.source, path.Line(), "there is no " + path.AsString());
    }
}

}  // namespace

void PackFonts(PackJob& job) {
    const std::string used = UsedCharacters(job);
    for (const PackedAsset& subset : job.assets.ExtractKind(".subset")) {
        job.Attempt(subset, [&] { job.assets.Add(ToFont(subset, used)); });
    }
    for (const PackedAsset* font : job.assets.OfKind(".font")) job.Attempt(*font, [&] { CheckPaths(*font, job); });
}

}  // namespace Packer
