#pragma once

#include <filesystem>
#include <functional>
#include <mutex>
#include <string>
#include <unordered_map>

#include "base/Bytes.h"

namespace Packer {

/// A short text that changes whenever one of the inputs does.
std::string Fingerprint(std::initializer_list<std::string_view> inputs);

/// What earlier builds made. Each slot keeps only its latest result, so the cache does not grow with every edit.
/// Threads may use different slots at once.
class BuildCache {
public:
    using Maker = std::function<Bytes()>;

    explicit BuildCache(std::filesystem::path folder);

    bool Has(std::string_view slot, const std::string& fingerprint);
    /// The file that holds a slot's result; `make` runs only if that was made from another fingerprint.
    std::filesystem::path FileOf(std::string_view slot, const std::string& fingerprint, const Maker& make);
    /// The bytes of a slot's result; `make` runs only if that was made from another fingerprint.
    Bytes Get(std::string_view slot, const std::string& fingerprint, const Maker& make);

private:
    std::filesystem::path folder_;
    std::mutex mutex_;
    /// The fingerprint of each slot's result, by that of the slot's name. A file's name is the two, joined by a dash.
    std::unordered_map<std::string, std::string> fingerprints_;
};

}  // namespace Packer
