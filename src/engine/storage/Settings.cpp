#include "engine/storage/Settings.h"

#include <atomic>
#include <map>
#include <mutex>
#include <variant>

#include "base/Format.h"
#include "base/Guard.h"
#include "base/Immortal.h"
#include "base/Json.h"
#include "base/Log.h"
#include "base/Strings.h"
#include "base/Utf.h"
#include "engine/storage/Files.h"
#include "engine/tasks/Workers.h"

namespace {

using Value = std::variant<int, float, std::string>;
using Values = std::map<std::string, Value, std::less<>>;

struct Store {
    /// Held for a whole flush, and taken before `mutex`.
    std::mutex fileMutex;
    std::filesystem::path file;

    std::mutex mutex;
    Values values;
    bool unsaved = false;

    /// Unlike `unsaved` this is not set again by a failed write, so a full disk is not tried in every frame.
    std::atomic<bool> changed = false;
    std::atomic<bool> workerBusy = false;

    void NoteChange() { changed = unsaved = true; }
};

/// A float is kept as {"float": "digits"}: JSON has no infinities and does not tell 1.0 from 1.
Json Encode(const Value& value) {
    if (const auto* integer = std::get_if<int>(&value)) return *integer;
    if (const auto* text = std::get_if<std::string>(&value)) return *text;
    char digits[32];
    const char* end = std::to_chars(digits, std::end(digits), std::get<float>(value)).ptr;
    return Json::Members{{"float", std::string_view(digits, end)}};
}

std::optional<Value> Decode(const Json& json) {
    if (json.IsString()) return json.AsString();
    if (json.IsInteger() && std::in_range<int>(json.AsInteger())) return static_cast<int>(json.AsInteger());
    if (json["float"].IsString()) return Strings::ParseNumber<float>(json["float"].AsString());
    return std::nullopt;
}

Result<Values> ReadValues(const std::filesystem::path& file) {
    const auto text = Files::ReadText(file);
    if (!text) return Failure{text.Error()};
    const auto json = Json::Parse(*text);
    if (!json) return Failure{json.Error()};
    if (!json->IsObject()) return Failure{"they are no JSON object"};

    Values values;
    for (const auto& [key, member] : json->AsObject()) {
        auto value = Decode(member);
        if (!value) return Failure{Format("\"{0}\" is no integer, float or text", key)};
        values[key] = std::move(*value);
    }
    return values;
}

Values ReadOrSetAside(const std::filesystem::path& file) {
    if (!Files::Exists(file)) return {};
    auto values = ReadValues(file);
    if (values) return std::move(*values);

    const std::string aside = file.string() + ".damaged";
    const Status moved = Files::Rename(file, aside);
    Log::Error(
        Format("The settings are damaged ({0}); {1}", values.Error(), moved ? "kept as " + aside : moved.Error()));
    return {};
}

template <class T>
T Get(std::string_view key, T fallback) {
    Store& store = Immortal<Store>();
    const std::lock_guard lock(store.mutex);
    const auto found = store.values.find(key);
    const T* value = found == store.values.end() ? nullptr : std::get_if<T>(&found->second);
    return value ? *value : fallback;
}

void Set(std::string_view key, Value value) {
    Store& store = Immortal<Store>();
    const std::lock_guard lock(store.mutex);
    const auto [entry, isNew] = store.values.try_emplace(std::string(key));
    if (!isNew && entry->second == value) return;
    entry->second = std::move(value);
    store.NoteChange();
}

std::optional<Values> TakeUnsaved(Store& store) {
    const std::lock_guard lock(store.mutex);
    store.changed = false;
    if (!std::exchange(store.unsaved, false)) return std::nullopt;
    return store.values;
}

}  // namespace

void Settings::Open(const std::filesystem::path& file) {
    Values values = ReadOrSetAside(file);
    Store& store = Immortal<Store>();
    const std::scoped_lock lock(store.fileMutex, store.mutex);
    store.file = file;
    store.values = std::move(values);
    store.changed = store.unsaved = false;
}

bool Settings::Has(std::string_view key) {
    Store& store = Immortal<Store>();
    const std::lock_guard lock(store.mutex);
    return store.values.contains(key);
}

int Settings::GetInt(std::string_view key, int fallback) { return Get(key, fallback); }
float Settings::GetFloat(std::string_view key, float fallback) { return Get(key, fallback); }
std::string Settings::GetString(std::string_view key, std::string_view fallback) {
    return Get(key, std::string(fallback));
}

void Settings::SetInt(std::string_view key, int value) { Set(key, value); }
void Settings::SetFloat(std::string_view key, float value) { Set(key, value); }
void Settings::SetString(std::string_view key, std::string_view value) { Set(key, Utf::Mended(value)); }

void Settings::Delete(std::string_view key) {
    Store& store = Immortal<Store>();
    const std::lock_guard lock(store.mutex);
    if (store.values.erase(std::string(key)) > 0) store.NoteChange();
}

void Settings::DeleteAll() {
    Store& store = Immortal<Store>();
    const std::lock_guard lock(store.mutex);
    store.values.clear();
    store.NoteChange();
}

bool Settings::Flush() {
    Store& store = Immortal<Store>();
    const std::lock_guard fileLock(store.fileMutex);
    const std::optional<Values> values = TakeUnsaved(store);
    if (!values || store.file.empty()) return true;

    Json::Members members;
    for (const auto& [key, value] : *values) members.emplace_back(Utf::Mended(key), Encode(value));
    const Status written =
        Files::Write(store.file, AsBytes(Json(std::move(members)).ToString()), Files::Readers::OwnerOnly);
    if (written) return true;

    Log::Error("The settings were not saved: " + written.Error());
    const std::lock_guard lock(store.mutex);
    store.unsaved = true;
    return false;
}

void Settings::FlushInBackground() {
    Store& store = Immortal<Store>();
    if (!store.changed || store.workerBusy.exchange(true)) return;
    Workers::Run([&store] {
        Guard(Flush);
        store.workerBusy = false;
    });
}
