/*
 * Holds the active configuration as one JSON object, together with the checkers that declared keys
 * register. `Load` parses a file and passes the object to `Set`, which shows its members to the
 * checkers and stores it only if no value is rejected. `Value` reads from whichever object is
 * stored at that moment. Nothing here takes a lock, so the object must be in place before other
 * threads read it.
 */
#include "core/BuildConfig.h"

#include "base/Format.h"
#include "base/Immortal.h"
#include "base/Log.h"
#include "engine/storage/Files.h"
#include "engine/web/Url.h"

namespace {

constexpr size_t kMaxFileSize = 1 << 20;

struct Configuration {
    // These values apply until the first successful `Set`, which replaces the whole object instead
    // of merging. A configuration without "boot" therefore gets the fallback "live" of `kBoot`,
    // not "demo".
    Json values = Json::Members{{"boot", "demo"}, {"isNoNet", true}, {"isEntrance", false}};
    std::vector<BuildConfig::Checker> checkers;
};
Immortal<Configuration> gConfiguration;

std::optional<Status> Check(std::string_view key, const Json& value) {
    // The first checker that knows the key decides; later checkers for the same key are not asked.
    for (const auto& checker : gConfiguration->checkers) {
        if (auto verdict = checker(key, value)) return verdict;
    }
    return std::nullopt;
}

Status BootRule(const std::string& boot) {
    if (boot != "live" && boot != "demo") return Failure{"it must be \"live\" or \"demo\""};
    return {};
}

}  // namespace

Status BuildConfig::Set(Json values) {
    if (!values.IsObject()) return Failure{"the configuration must be a JSON object"};
    std::vector<std::string> unknownKeys;
    for (const auto& [key, value] : values.AsObject()) {
        // The outer optional tells whether a checker knows the key, the inner status whether the
        // value is valid.
        const std::optional<Status> verdict = Check(key, value);
        if (!verdict) unknownKeys.push_back(key);
        if (verdict && !*verdict) return Failure{Format("\"{0}\": {1}", key, verdict->Error())};
    }
    // The warnings wait until all values have passed, so a rejected configuration logs none of
    // them.
    for (const auto& key : unknownKeys) Log::Warning(Format("Unknown configuration key \"{0}\"", key));
    gConfiguration->values = std::move(values);
    return {};
}

Status BuildConfig::Load(const std::filesystem::path& file) {
    const auto text = Files::ReadText(file, kMaxFileSize);
    if (!text) return Failure{text.Error()};
    auto json = Json::ParseHandwritten(*text);
    const Status status = json ? Set(std::move(*json)) : Failure{json.Error()};
    if (!status) return Failure{Format("{0}: {1}", file.string(), status.Error())};
    return {};
}

// For a stored key, the reference points into the current object, so do not keep it across another
// `Set`.
const Json& BuildConfig::Value(std::string_view key) { return gConfiguration->values[key]; }

void BuildConfig::Declare(Checker checker) { gConfiguration->checkers.push_back(std::move(checker)); }

namespace ConfigKeys {

Status WebAddressRule(const std::string& url) {
    if (url.empty() || Url::IsWebAddress(url)) return {};
    return Failure{"it must begin with http:// or https://"};
}

const ConfigKey<std::string> kBoot("boot", "live", BootRule);
const ConfigKey<std::string> kEntranceUrl("entrance_url", "", WebAddressRule);
const ConfigKey<std::string> kConfigurationUrl("configuration_url", "", WebAddressRule);
const ConfigKey<std::string> kServerPublicKey("server_public_key");
const ConfigKey<std::string> kPatchPublicKey("patch_public_key");
const ConfigKey<std::string> kCaFile("ca_file");

}  // namespace ConfigKeys
