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

/// The values as they were at one moment. A later state has a higher number.
struct Snapshot {
    Values values;
    uint64_t number = 0;
};

struct Store {
    /// Held for a whole write, and taken before `mutex`.
    std::mutex fileMutex;
    std::filesystem::path file;
    uint64_t writtenNumber = 0;

    std::mutex mutex;
    Snapshot current;

    /// Not set again by a failed write, so that a full disk is not tried in every frame.
    std::atomic<bool> changed = false;
    std::atomic<bool> workerBusy = false;

    void NoteChange() {
        ++current.number;
        changed = true;
    }
};

std::filesystem::path CopyOf(const std::filesystem::path& file) { return file.string() + ".copy"; }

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

/// What a file gave. Unless `damage` says why, that is all that it holds.
struct Reading {
    Values values;
    /// Whether `unreadableKeys` names all that is lost.
    bool keysKnown = false;
    std::vector<std::string> unreadableKeys;
    std::string damage;
};

Reading ReadValues(const std::filesystem::path& file) {
    if (!Files::Exists(file)) return {};
    const auto text = Files::ReadText(file);
    if (!text) return {.damage = text.Error()};
    const auto json = Json::Parse(*text);
    if (!json) return {.damage = json.Error()};
    if (!json->IsObject()) return {.damage = "they are no JSON object"};

    Reading reading{.keysKnown = true};
    for (const auto& [key, member] : json->AsObject()) {
        if (auto value = Decode(member)) {
            reading.values[key] = std::move(*value);
        } else {
            reading.unreadableKeys.push_back(key);
            reading.damage = Format("\"{0}\" is no integer, float or text", key);
        }
    }
    return reading;
}

void SetAside(const std::filesystem::path& file, const std::string& damage) {
    const std::string aside = file.string() + ".damaged";
    const Status moved = Files::Rename(file, aside);
    Log::Error(Format("The settings are damaged ({0}); {1}", damage, moved ? "kept as " + aside : moved.Error()));
}

void TakeWhatIsLost(Reading& reading, Values copy) {
    if (!reading.keysKnown) return reading.values.swap(copy);
    for (const std::string& key : reading.unreadableKeys) reading.values.insert(copy.extract(key));
}

template <class T>
T Get(std::string_view key, T fallback) {
    Store& store = Immortal<Store>();
    const std::lock_guard lock(store.mutex);
    const auto found = store.current.values.find(key);
    const T* value = found == store.current.values.end() ? nullptr : std::get_if<T>(&found->second);
    return value ? *value : fallback;
}

void Set(std::string_view key, Value value) {
    Store& store = Immortal<Store>();
    const std::lock_guard lock(store.mutex);
    const auto [entry, isNew] = store.current.values.try_emplace(std::string(key));
    if (!isNew && entry->second == value) return;
    entry->second = std::move(value);
    store.NoteChange();
}

Snapshot TakeSnapshot(Store& store) {
    const std::lock_guard lock(store.mutex);
    store.changed = false;
    return store.current;
}

/// Never puts an older state in the place of a newer one.
bool WriteSnapshot(Store& store, const Snapshot& snapshot) {
    const std::lock_guard lock(store.fileMutex);
    if (snapshot.number <= store.writtenNumber || store.file.empty()) return true;

    Json::Members members;
    for (const auto& [key, value] : snapshot.values) members.emplace_back(Utf::Mended(key), Encode(value));
    const std::string text = Json(std::move(members)).ToString();
    for (const std::filesystem::path& file : {store.file, CopyOf(store.file)}) {
        if (const Status written = Files::Write(file, AsBytes(text), Files::Readers::OwnerOnly); !written) {
            Log::Error("The settings were not saved: " + written.Error());
            return false;
        }
    }
    store.writtenNumber = snapshot.number;
    return true;
}

}  // namespace

void Settings::Open(const std::filesystem::path& file) {
    Reading reading = ReadValues(file);
    const bool isWhole = reading.keysKnown && reading.damage.empty();
    if (!reading.damage.empty()) SetAside(file, reading.damage);
    if (!isWhole) TakeWhatIsLost(reading, ReadValues(CopyOf(file)).values);
    const bool bothFilesStand = isWhole && Files::Exists(CopyOf(file));

    Store& store = Immortal<Store>();
    const std::scoped_lock lock(store.fileMutex, store.mutex);
    store.file = file;
    store.current.values = std::move(reading.values);
    store.writtenNumber = store.current.number;
    store.changed = false;
    if (!bothFilesStand && !store.current.values.empty()) store.NoteChange();
}

bool Settings::Has(std::string_view key) {
    Store& store = Immortal<Store>();
    const std::lock_guard lock(store.mutex);
    return store.current.values.contains(key);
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
    if (store.current.values.erase(std::string(key)) > 0) store.NoteChange();
}

void Settings::DeleteAll() {
    Store& store = Immortal<Store>();
    const std::lock_guard lock(store.mutex);
    store.current.values.clear();
    store.NoteChange();
}

bool Settings::Flush() {
    Store& store = Immortal<Store>();
    return WriteSnapshot(store, TakeSnapshot(store));
}

void Settings::FlushInBackground() {
    Store& store = Immortal<Store>();
    if (!store.changed || store.workerBusy.exchange(true)) return;
    Workers::Run([&store, snapshot = TakeSnapshot(store)] {
        Guard([&] { WriteSnapshot(store, snapshot); });
        store.workerBusy = false;
    });
}
