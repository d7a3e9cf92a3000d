/*
 * Gathers facts about the device from `uname`, `/proc`, `/sys` and the environment, and answers
 * questions about its identity and network. The first call of `Facts` collects nearly everything.
 * The unique id is added when it is first requested, and the network is examined at each call
 * unless a fixed value is set. The other functions read the same `DeviceFacts`, so changed values
 * affect their later answers.
 */
#include "engine/device/Device.h"

#include <ifaddrs.h>
#include <net/if.h>
#include <sys/utsname.h>
#include <unistd.h>

#include <thread>

#include "base/Digest.h"
#include "base/Immortal.h"
#include "base/Log.h"
#include "base/Owned.h"
#include "base/Strings.h"
#include "engine/maths/Maths.h"
#include "engine/storage/Files.h"
#include "engine/storage/Folders.h"
#include "engine/tasks/Scheduler.h"

namespace {

constexpr size_t kUniqueIdBytes = 16;

std::string ReadTrimmed(const std::filesystem::path& file) {
    const auto text = Files::ReadText(file);
    return text ? std::string(Strings::Trim(*text)) : "";
}

/// The lines of `description` have the form "name : value". Returns the value of the first line that starts with `key`.
std::string_view ProcessorFact(std::string_view description, std::string_view key) {
    for (const std::string_view line : Strings::Split(description, '\n')) {
        // The line "cpu MHz : 2400.5" with the key "cpu MHz" gives "2400.5". A line without a
        // colon is returned whole, because `npos + 1` is 0.
        if (line.starts_with(key)) return Strings::Trim(line.substr(line.find(':') + 1));
    }
    return "";
}

int ProcessorMegahertz(std::string_view description) {
    const auto kilohertz =
        Strings::ParseNumber<int>(ReadTrimmed("/sys/devices/system/cpu/cpu0/cpufreq/cpuinfo_max_freq"));
    // The file contains kilohertz: 3600000 becomes 3600. If it cannot be read, the frequency in
    // the processor description is used, and 0 if that is missing too.
    if (kilohertz) return *kilohertz / 1000;
    return Maths::RoundToInt(Strings::ParseNumber<float>(ProcessorFact(description, "cpu MHz")).value_or(0));
}

std::string SystemLanguage() {
    for (const char* variable : {"LC_ALL", "LC_MESSAGES", "LANG"}) {
        const char* value = std::getenv(variable);
        if (!value || !*value) continue;
        // Cuts off country, encoding and variant: "de_DE.UTF-8" becomes "de". The first variable
        // that is not empty decides, even if it names no language: "C.UTF-8" leaves "C", so the
        // result is empty and the next variable is not tried.
        const std::string language(value, std::strcspn(value, "_.@"));
        return language.size() == 2 ? Strings::ToLower(language) : "";
    }
    return "";
}

struct GatheredFacts : DeviceFacts {
    GatheredFacts() {
        utsname system{};
        uname(&system);
        name = system.nodename;
        model = ReadTrimmed("/sys/devices/virtual/dmi/id/product_name");
        if (model.empty()) model = system.machine;
        operatingSystem = std::string(system.sysname) + " " + system.release;
        language = SystemLanguage();

        const std::string description = ReadTrimmed("/proc/cpuinfo");
        processorType = ProcessorFact(description, "model name");
        processorCount = static_cast<int>(std::thread::hardware_concurrency());
        processorMegahertz = ProcessorMegahertz(description);
        // The product is calculated first, then the shift turns bytes into units of 2^20: 2097152
        // pages of 4096 bytes give 8192.
        memoryMegabytes = static_cast<int>(sysconf(_SC_PHYS_PAGES) * sysconf(_SC_PAGESIZE) >> 20);
    }
};

std::string LoadOrMakeUniqueId() {
    const std::filesystem::path file = Folders::Persistent() / "device-id";
    const auto stored = Strings::FromHex(ReadTrimmed(file));
    // A missing, shortened or otherwise unusable file leads to a new identifier, which replaces
    // its content.
    if (stored && stored->size() == kUniqueIdBytes) return Strings::ToHex(*stored);

    std::string id = Strings::ToHex(SecureRandomBytes(kUniqueIdBytes));
    const Status written = Files::Write(file, AsBytes(id), Files::Readers::OwnerOnly);
    if (!written)
        Log::Error("The device identifier cannot be saved and will change at the next start: " + written.Error());
    // Still valid for this run if saving failed, because `Device::UniqueId` keeps it in the facts.
    return id;
}

bool AnyNetworkIsUp() {
    ifaddrs* first = nullptr;
    if (getifaddrs(&first) != 0) return false;
    // Frees the whole list from its head, so the loop moves a pointer of its own.
    const Owned<ifaddrs, freeifaddrs> cleanUp(first);
    for (const ifaddrs* link = first; link; link = link->ifa_next) {
        // `ifa_addr` is null for interfaces without an address.
        const bool hasAddress =
            link->ifa_addr && (link->ifa_addr->sa_family == AF_INET || link->ifa_addr->sa_family == AF_INET6);
        if (hasAddress && (link->ifa_flags & IFF_RUNNING) && !(link->ifa_flags & IFF_LOOPBACK)) return true;
    }
    return false;
}

// The parameters are passed by value, because the coroutine uses them after its caller has
// returned.
Task AnswerNextFrame(std::function<void(const AdvertisingId&)> answer, AdvertisingId id) {
    co_await Wait::NextFrame();
    answer(id);
}

}  // namespace

DeviceFacts& Device::Facts() {
    static Immortal<GatheredFacts> instance;
    return *instance;
}

std::string Device::UniqueId() {
    std::optional<std::string>& id = Facts().uniqueId;
    if (!id) id = LoadOrMakeUniqueId();
    return *id;
}

Reachability Device::CurrentReachability() {
    if (Facts().reachability) return *Facts().reachability;
    return AnyNetworkIsUp() ? Reachability::LocalNetwork : Reachability::None;
}

bool Device::RequestAdvertisingId(std::function<void(const AdvertisingId&)> answer) {
    if (!Facts().advertisingId) return false;
    Scheduler::Start(AnswerNextFrame(std::move(answer), *Facts().advertisingId));
    return true;
}
