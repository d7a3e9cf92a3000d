#pragma once

#include <filesystem>
#include <string>

#include "base/Describe.h"
#include "base/Result.h"

/// The configuration of a deployment: hosts, keys and switches in one JSON object. Call `Set` or `Load` before the
/// first scene loads; otherwise the game starts as the offline demo. Afterwards, any thread may read the values.
///
/// A service declares its keys as `ConfigKey` or `ConfigFields` objects at namespace scope, so that `Set` can check
/// them.
class BuildConfig {
public:
    /// Fails without changes if `values` is not a JSON object or if the value of a declared key is invalid. Logs a
    /// warning about undeclared keys.
    static Status Set(Json values);
    static Status Load(const std::filesystem::path& file);

    /// Returns JSON null if the key is missing.
    static const Json& Value(std::string_view key);

    /// Checks the value of a key. Returns nothing if the checker does not know the key.
    using Checker = std::function<std::optional<Status>(std::string_view key, const Json& value)>;
    static void Declare(Checker checker);
};

/// One key of the build configuration with its type and its default.
template <class T>
class ConfigKey {
public:
    using Rule = Status (*)(const T& value);

    explicit ConfigKey(const char* name, T fallback = {}, Rule rule = nullptr)
        : name_(name), fallback_(std::move(fallback)) {
        BuildConfig::Declare([name, rule](std::string_view key, const Json& json) -> std::optional<Status> {
            if (key != name) return std::nullopt;
            const Result<T> value = FromJson<T>(json);
            if (!value) return Failure{value.Error()};
            return rule ? rule(*value) : Status();
        });
    }

    bool IsSet() const { return !BuildConfig::Value(name_).IsNull(); }
    T Get() const { return IsSet() ? *FromJson<T>(BuildConfig::Value(name_)) : fallback_; }

private:
    const char* name_;
    T fallback_;
};

/// One configuration key for each described field of `Record`.
template <Described Record>
class ConfigFields {
public:
    ConfigFields() {
        BuildConfig::Declare([](std::string_view key, const Json& json) -> std::optional<Status> {
            const StoredField* field = FieldsOf<Record>().Find(key);
            if (!field) return std::nullopt;
            Record trial;
            return ReadStrictly(field->In(&trial), *field->type, json);
        });
    }

    /// Replaces the fields for which the configuration contains a value.
    void ApplyTo(Record& record) const {
        for (const StoredField& field : FieldsOf<Record>().All()) {
            const Json& json = BuildConfig::Value(field.name);
            if (!json.IsNull()) std::ignore = ReadStrictly(field.In(&record), *field.type, json);
        }
    }
};

namespace ConfigKeys {

/// Succeeds if `url` is a web address or empty.
Status WebAddressRule(const std::string& url);

/// "live" for the game with servers, "demo" for the offline demo.
extern const ConfigKey<std::string> kBoot;
extern const ConfigKey<std::string> kEntranceUrl;
extern const ConfigKey<std::string> kConfigurationUrl;

/// Public RSA keys, each as XML with the root element `RSAKeyValue`.
extern const ConfigKey<std::string> kServerPublicKey;
extern const ConfigKey<std::string> kPatchPublicKey;

/// A PEM file with certificates to trust in addition to the system's.
extern const ConfigKey<std::string> kCaFile;

}  // namespace ConfigKeys
