#pragma once

#include <filesystem>
#include <string>

#include "base/Describe.h"
#include "base/Result.h"

/// What distinguishes one deployment from another: hosts, keys and switches, as one JSON object. Until another is set
/// it is that of the offline demo. It is set before the first scene loads and may then be read from any thread.
///
/// A service declares what it reads as a `ConfigKey` or `ConfigFields` at namespace scope; that is what gets it
/// checked.
class BuildConfig {
public:
    /// Fails, changing nothing, if a declared key has a value that does not fit. A key nobody declared is warned about.
    static Status Set(Json values);
    static Status Load(const std::filesystem::path& file);

    /// Null if the key is not there.
    static const Json& Value(std::string_view key);

    /// Says whether a value fits its key, or nothing if the key is not its own.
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

/// Every described field of a record as a key under its own name.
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

    /// Overwrites the fields that the configuration names.
    void ApplyTo(Record& record) const {
        for (const StoredField& field : FieldsOf<Record>().All()) {
            const Json& json = BuildConfig::Value(field.name);
            if (!json.IsNull()) std::ignore = ReadStrictly(field.In(&record), *field.type, json);
        }
    }
};

namespace ConfigKeys {

/// The rule for keys that name a web service; the empty text stands for none.
Status WebAddressRule(const std::string& url);

/// "live" or "demo".
extern const ConfigKey<std::string> kBoot;
extern const ConfigKey<std::string> kEntranceUrl;
extern const ConfigKey<std::string> kConfigurationUrl;

/// An `RSAKeyValue` text.
extern const ConfigKey<std::string> kServerPublicKey;
extern const ConfigKey<std::string> kPatchPublicKey;

/// A PEM file of certificates that are trusted beside the system's.
extern const ConfigKey<std::string> kCaFile;

}  // namespace ConfigKeys
