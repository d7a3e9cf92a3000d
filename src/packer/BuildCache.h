#pragma once

#include <filesystem>
#include <functional>
#include <mutex>
#include <string>
#include <unordered_map>

#include "base/Bytes.h"

namespace Packer {

/// A hash that changes if one of the inputs changes.
std::string Fingerprint(std::initializer_list<std::string_view> inputs);

/// A folder with the results of earlier builds. Each result has a slot, which is identified by a name. A new version of
/// the result replaces the old one, so that the cache does not grow with each edit. Threads may use different slots at
/// the same time.
class BuildCache {
public:
    using Maker = std::function<Bytes()>;

    explicit BuildCache(std::filesystem::path folder);

    bool Has(std::string_view slot, const std::string& fingerprint);
    /// `FileOf` and `Get` return the slot's result. They call `make` unless the cached result has this fingerprint.
    std::filesystem::path FileOf(std::string_view slot, const std::string& fingerprint, const Maker& make);
    Bytes Get(std::string_view slot, const std::string& fingerprint, const Maker& make);

private:
    std::filesystem::path folder_;
    std::mutex mutex_;
    /// Maps the fingerprint of a slot's name to the fingerprint of the slot's result. The file of the result is named
    /// "KEY-VALUE".
    std::unordered_map<std::string, std::string> fingerprints_;
};

}  // namespace Packer
