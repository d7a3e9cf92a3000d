/*
 * Turns drawings into picture assets that render on demand, and groups them into atlases by
 * folder. Whether a picture fits in its atlas is only known after rendering, so that step runs in
 * parallel and leaves its results in one slot per picture. A sequential pass then adds either the
 * sprite or the whole picture to the job, and collects the atlas members. The atlases come last,
 * because their fingerprints depend on the complete member lists.
 */
#include "packer/steps/Pictures.h"

#include "base/Strings.h"
#include "packer/ParallelFor.h"
#include "packer/steps/Atlas.h"
#include "packer/steps/Drawing.h"

namespace Packer {
namespace {

constexpr std::string_view kFramesEnding = ".frames.svg";

struct Atlas {
    PackedAsset marker;
    std::vector<PackedAsset> pictures;
};

std::string NameOf(const PackedAsset& asset) { return std::filesystem::path(asset.path).stem(); }

std::string FolderOf(const PackedAsset& asset) {
    return Strings::ToLower(std::filesystem::path(asset.path).parent_path().string());
}

PackedAsset ToPicture(const PackedAsset& drawing) {
    // The path is part of the fingerprint because rendering also uses the drawing's name.
    return {.path = std::filesystem::path(drawing.path).replace_extension(".png"),
            .source = drawing.source,
            .fingerprint = Fingerprint({drawing.path, drawing.fingerprint}),
            .make = [drawing] { return RenderDrawing(drawing.make(), NameOf(drawing))->Encode(); }};
}

PackedAsset ToFrames(const PackedAsset& drawing) {
    // Cuts the whole ending of 11 characters: "ui/coin.frames.svg" becomes "ui/coin.spriteatlas".
    // Replacing only the extension would leave "ui/coin.frames.spriteatlas".
    const std::string path = drawing.path.substr(0, drawing.path.size() - kFramesEnding.size()) + ".spriteatlas";
    return {.path = path,
            .source = drawing.source,
            .fingerprint = Fingerprint({path, drawing.fingerprint}),
            .make = [drawing] { return RenderFrames(drawing.make())->Encode(); }};
}

/// Caches the rendered picture. After a change of one picture, the other pictures of its atlas are not rendered again.
void CacheRendering(PackedAsset& picture, BuildCache& cache) {
    // The lambda keeps a copy of the picture from before the assignment, with the original `make`,
    // so the new `make` does not call itself. The cache is held by reference and must outlive the
    // asset.
    picture.make = [rendering = picture, &cache] {
        return cache.Get("rendering of " + rendering.path, rendering.fingerprint, rendering.make);
    };
}

/// Returns the asset that replaces the picture. The asset contains no pixels: it refers to the sprite in the atlas.
/// Returns nothing if the picture is too large for an atlas.
std::optional<PackedAsset> ToAtlasSprite(const PackedAsset& picture, const PackedAsset& atlas, BuildCache& cache) {
    // Only the picture and the atlas path count here, so changes to neighbouring pictures leave
    // the sprite record valid.
    const std::string fingerprint = Fingerprint({picture.fingerprint, atlas.path});
    const Bytes record = cache.Get("sprite of " + picture.path, fingerprint, [&] {
        SpriteSheet sheet = std::move(*SpriteSheet::Decode(picture.make()));
        // The empty record means "too large". It goes through the cache like any other record, and
        // becomes `nullopt` below.
        if (!FitsInAtlas(sheet.pages.at(0).Area())) return Bytes();
        return SpriteSheet{.sprites = sheet.sprites, .atlasTag = NameOf(atlas), .atlasPath = atlas.path}.Encode();
    });
    if (record.empty()) return std::nullopt;
    return PackedAsset{picture.path, picture.source,
                       fingerprint,  [record] { return record; },
                       atlas.path,   std::make_shared<PackedAsset>(picture)};
}

PackedAsset ToPackedAtlas(Atlas atlas) {
    std::string inputs;
    // The fingerprints are joined in list order, so adding, removing or changing a member changes
    // the atlas fingerprint.
    for (const PackedAsset& picture : atlas.pictures) inputs += picture.fingerprint;
    PackedAsset packed{atlas.marker.path, atlas.marker.source};
    packed.fingerprint = Fingerprint({packed.path, inputs});
    // Moves the atlas, so everything that reads `atlas` has to come before this line. Copies of
    // `make` share the one atlas instead of copying its pictures.
    packed.make = [atlas = std::make_shared<Atlas>(std::move(atlas))] {
        std::vector<SpriteSheet> sheets;
        for (const PackedAsset& picture : atlas->pictures)
            sheets.push_back(std::move(*SpriteSheet::Decode(picture.make())));
        SpriteSheet gathered = GatherAtlas(std::move(sheets));
        gathered.atlasTag = NameOf(atlas->marker);
        gathered.atlasPath = atlas->marker.path;
        return gathered.Encode();
    };
    return packed;
}

/// Removes the ".spriteatlas" files from the job, and returns the atlases by the folder of their pictures. Reports
/// atlases with the same name, because the client finds atlases by name.
std::map<std::string, Atlas> TakeAtlases(PackJob& job, const std::vector<PackedAsset>& pictures) {
    std::map<std::string, Atlas> atlases;
    std::set<std::string> names;
    for (const PackedAsset& marker : job.assets.ExtractKind(".spriteatlas")) {
        const std::string namesake = FolderOf(marker) + "/" + Strings::ToLower(NameOf(marker));
        // For "UI/Icons.spriteatlas" the namesake is "ui/icons". If no picture lies directly in
        // that folder, the atlas takes "ui" instead.
        const std::string folder = std::ranges::count(pictures, namesake, FolderOf) > 0 ? namesake : FolderOf(marker);
        // The name is claimed before the folder is tested, so a marker rejected for its folder
        // still blocks later markers with its name.
        if (!names.insert(Strings::ToLower(NameOf(marker))).second) {
            job.problems.Add(marker.source, "another atlas is named " + NameOf(marker));
        } else if (!atlases.emplace(folder, Atlas{marker}).second) {
            job.problems.Add(marker.source, "the folder has another atlas");
        }
    }
    return atlases;
}

}  // namespace

void PackPictures(PackJob& job) {
    // Taken before the ".svg" files, so that a drawing with frames does not also become a picture.
    const std::vector<PackedAsset> withFrames = job.assets.ExtractKind(kFramesEnding);
    std::vector<PackedAsset> pictures;
    for (const PackedAsset& drawing : job.assets.ExtractKind(".svg")) pictures.push_back(ToPicture(drawing));
    std::map<std::string, Atlas> atlases = TakeAtlases(job, pictures);
    // Added only after `TakeAtlases`, which would otherwise take these ".spriteatlas" assets for
    // markers.
    for (const PackedAsset& drawing : withFrames) job.assets.Add(ToFrames(drawing));

    // Each parallel call writes only its own picture and slot, and the atlas map is only read
    // meanwhile, so no lock is needed here.
    std::vector<std::optional<PackedAsset>> sprites(pictures.size());
    ParallelFor(pictures.size(), [&](size_t index) {
        PackedAsset& picture = pictures[index];
        const auto atlas = atlases.find(FolderOf(picture));
        if (atlas == atlases.end()) return;
        // Must precede the copies of the picture made below. The sprite step and the atlas then
        // share one cached rendering.
        CacheRendering(picture, job.cache);
        job.Attempt(picture, [&] { sprites[index] = ToAtlasSprite(picture, atlas->second.marker, job.cache); });
    });

    // Runs in picture order, so the atlas members do not depend on the timing of the threads.
    for (size_t index = 0; index < pictures.size(); ++index) {
        if (sprites[index]) atlases.at(FolderOf(pictures[index])).pictures.push_back(pictures[index]);
        job.assets.Add(sprites[index].value_or(pictures[index]));
    }
    for (auto& [folder, atlas] : atlases) job.assets.Add(ToPackedAtlas(std::move(atlas)));
}

}  // namespace Packer
