/*
 * Keeps one result file per slot in a folder and an index of these files in memory. The
 * constructor rebuilds the index from the file names. `FileOf` compares the index with the wanted
 * fingerprint and calls `make` if they differ, and `Get` reads the file that `FileOf` returns. The
 * mutex guards lookups in the index but not the work on a slot, so two threads must not use the
 * same slot at once.
 */
#include "packer/BuildCache.h"

#include <fstream>

#include "base/ByteWriter.h"
#include "base/Strings.h"
#include "engine/bundles/Hash128.h"
#include "engine/storage/Files.h"

namespace Packer {

std::string Fingerprint(std::initializer_list<std::string_view> inputs) {
    ByteWriter writer;
    for (const std::string_view input : inputs) writer.WriteText(input);
    return Hash128::Of(writer.Finish()).ToString();
}

BuildCache::BuildCache(std::filesystem::path folder) : folder_(std::move(folder)) {
    std::filesystem::create_directories(folder_);
    for (const auto& file : std::filesystem::directory_iterator(folder_)) {
        const std::string name = file.path().filename();
        const std::vector<std::string_view> parts = Strings::Split(name, '-');
        const bool isWhole = parts.size() == 2 && parts[0].size() == parts[1].size();
        // An unfinished file is named KEY without a version, so it is removed here, as is a second
        // version of the same slot.
        if (!isWhole || !fingerprints_.emplace(parts[0], parts[1]).second) std::filesystem::remove(file);
    }
}

bool BuildCache::Has(std::string_view slot, const std::string& fingerprint) {
    const std::lock_guard lock(mutex_);
    return fingerprints_[Fingerprint({slot})] == fingerprint;
}

std::filesystem::path BuildCache::FileOf(std::string_view slot, const std::string& fingerprint, const Maker& make) {
    const std::string key = Fingerprint({slot});
    const auto fileFor = [&](const std::string& version) { return folder_ / (key + "-" + version); };
    std::unique_lock lock(mutex_);
    // References to elements of an unordered_map survive its growth, so `cached` stays usable
    // after the unlock. `make` runs without the lock and may itself use other slots.
    std::string& cached = fingerprints_[key];
    lock.unlock();
    // A power cut can leave an empty file.
    if (cached == fingerprint && !std::filesystem::is_empty(fileFor(fingerprint))) return fileFor(fingerprint);

    // Do not use `Files::Write`: it waits until the disk has stored the file, which is slow for thousands of files.
    const Bytes result = make();
    const std::filesystem::path unfinished = folder_ / key;
    std::ofstream stream(unfinished, std::ios::binary);
    if (!(stream << AsText(result)).flush()) throw std::runtime_error("cannot write " + unfinished.string());
    // For a new slot, `cached` is empty and there is nothing to remove.
    std::filesystem::remove(fileFor(cached));
    std::filesystem::rename(unfinished, fileFor(fingerprint));
    cached = fingerprint;
    return fileFor(fingerprint);
}

Bytes BuildCache::Get(std::string_view slot, const std::string& fingerprint, const Maker& make) {
    return std::move(*Files::Read(FileOf(slot, fingerprint, make)));
}

}  // namespace Packer
