/*
 * Holds the settings in memory and saves them as numbered snapshots. Getters and setters use the
 * current values under one mutex. A save copies the values under that mutex and writes the copy
 * under a second one, so slow disk access does not hold up the getters. The background flush
 * checks the change flag and the retry time, and hands a snapshot to at most one worker at a time.
 */
#include "engine/storage/Settings.h"

#include <atomic>
#include <limits>
#include <mutex>

#include "base/Guard.h"
#include "base/Immortal.h"
#include "base/Log.h"
#include "base/SetIfNew.h"
#include "base/Utf.h"
#include "engine/loop/Time.h"
#include "engine/storage/SettingsFile.h"
#include "engine/tasks/Workers.h"

namespace {

using SettingsFile::Value;

constexpr double kSecondsBeforeRetry = 3;
// The clock never reaches infinity, so no retry is due.
constexpr double kNever = std::numeric_limits<double>::infinity();

/// The values at one moment. Each change of a value increases `number`.
struct Snapshot {
    SettingsFile::Values values;
    uint64_t number = 0;
};

struct Store {
    /// Protects the following three fields. Held during a write.
    std::mutex fileMutex;
    std::filesystem::path file;
    uint64_t writtenNumber = 0;
    /// The number of the last snapshot whose failed write was logged. Later attempts to write the same snapshot do not
    /// log again.
    uint64_t loggedNumber = 0;

    std::mutex mutex;
    Snapshot current;

    std::atomic<bool> changed = false;
    std::atomic<bool> workerBusy = false;
    /// The real time, in seconds, of the next retry after a failed write.
    std::atomic<double> retryAt = kNever;

    // Call this with `mutex` held, so that a snapshot never pairs new values with an old number.
    void NoteChange() {
        ++current.number;
        changed = true;
    }
};
Immortal<Store> gSettings;

template <class T>
T Get(std::string_view key, T fallback) {
    Store& store = *gSettings;
    const std::lock_guard lock(store.mutex);
    const auto found = store.current.values.find(key);
    const T* value = found == store.current.values.end() ? nullptr : std::get_if<T>(&found->second);
    return value ? *value : fallback;
}

void Set(std::string_view key, Value value) {
    Store& store = *gSettings;
    const std::lock_guard lock(store.mutex);
    // A new entry starts as the integer 0. Without the `isNew` check, setting a missing key to 0
    // would look like no change and would not be saved.
    const auto [entry, isNew] = store.current.values.try_emplace(std::string(key));
    if (!isNew && entry->second == value) return;
    entry->second = std::move(value);
    store.NoteChange();
}

Snapshot TakeSnapshot(Store& store) {
    const std::lock_guard lock(store.mutex);
    // Cleared under the same lock as the copy. A change made after the copy sets the flag again
    // and is therefore saved by a later snapshot.
    store.changed = false;
    return store.current;
}

/// Returns false if the write fails. Does nothing if this snapshot or a newer one has already been written.
bool WriteSnapshot(Store& store, const Snapshot& snapshot) {
    const std::lock_guard lock(store.fileMutex);
    // `Flush` can overtake a background write. If it has written snapshot 5 while a worker still
    // holds snapshot 4, the worker must not put the older values back.
    if (snapshot.number <= store.writtenNumber || store.file.empty()) return true;

    const Status written = SettingsFile::Write(store.file, snapshot.values);
    // The change flag was cleared when the snapshot was taken, so after a failure this time is
    // what triggers another attempt.
    store.retryAt = written ? kNever : Time::RealSeconds() + kSecondsBeforeRetry;
    if (!written) {
        const bool isNew = SetIfNew(store.loggedNumber, snapshot.number);
        if (isNew) Log::Error("The settings were not saved: " + written.Error());
        return false;
    }
    store.writtenNumber = snapshot.number;
    return true;
}

}  // namespace

Status Settings::Open(const std::filesystem::path& file) {
    Result<SettingsFile::Reading> reading = SettingsFile::Read(file);
    if (!reading) return Failure{reading.Error()};
    Store& store = *gSettings;
    // Taking `fileMutex` too makes a running write end before the path changes.
    const std::scoped_lock lock(store.fileMutex, store.mutex);
    store.file = file;
    store.current.values = std::move(reading->values);
    // The number continues instead of restarting at 0. If it is 7, a worker's snapshot 6 from
    // before this call counts as written and cannot overwrite the newly opened file.
    store.writtenNumber = store.current.number;
    store.changed = false;
    store.retryAt = kNever;
    // Counts as a change, so that the next flush writes the file and its copy again. Empty values
    // do not, so opening a missing file creates nothing.
    if (!reading->hasIntactCopy && !store.current.values.empty()) store.NoteChange();
    return {};
}

bool Settings::Has(std::string_view key) {
    Store& store = *gSettings;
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
void Settings::SetString(std::string_view key, std::string_view value) { Set(key, Utf::ReplaceMalformed(value)); }

void Settings::Delete(std::string_view key) {
    Store& store = *gSettings;
    const std::lock_guard lock(store.mutex);
    if (store.current.values.erase(std::string(key)) > 0) store.NoteChange();
}

void Settings::DeleteAll() {
    Store& store = *gSettings;
    const std::lock_guard lock(store.mutex);
    store.current.values.clear();
    store.NoteChange();
}

bool Settings::Flush() {
    Store& store = *gSettings;
    // The snapshot is complete, and `mutex` released, before `WriteSnapshot` waits for
    // `fileMutex`. Without changes since the last successful write, the number check skips the
    // write and the result is true.
    return WriteSnapshot(store, TakeSnapshot(store));
}

bool Settings::WriteFailed() { return gSettings->retryAt != kNever; }

void Settings::FlushInBackground() {
    Store& store = *gSettings;
    const bool isDue = store.changed || Time::RealSeconds() >= store.retryAt;
    // The snapshot is taken only after `workerBusy` is claimed. If a worker is still busy, the
    // change flag stays set and a later frame tries again.
    if (!isDue || store.workerBusy.exchange(true)) return;
    Workers::Run([&store, snapshot = TakeSnapshot(store)] {
        // An exception must not skip the reset of `workerBusy`, or no further background write
        // would start.
        Guard([&] { WriteSnapshot(store, snapshot); });
        store.workerBusy = false;
    });
}
