// The native library "zorvfoundation": C functions that return device data from the operating system. The library
// shares no code with the client. The library owns the returned texts.

#include <openssl/sha.h>

#include <array>
#include <cstdint>
#include <cstdlib>
#include <filesystem>
#include <fstream>
#include <string>
#include <system_error>
#include <thread>

namespace {

constexpr size_t kDeviceIdBytes = 8;

std::string FirstLine(const std::filesystem::path& file) {
    std::string line;
    std::getline(std::ifstream(file), line);
    return line;
}

std::string MachineIdentity() {
    for (const char* file : {"/etc/machine-id", "/var/lib/dbus/machine-id", "/proc/sys/kernel/hostname"}) {
        if (std::string identity = FirstLine(file); !identity.empty()) return identity;
    }
    return "";
}

/// Returns a hash of the machine's id, so that the id itself stays secret. The hash has 16 hexadecimal digits, like an
/// Android id.
std::string DeviceId() {
    const std::string salted = "zorvfoundation:" + MachineIdentity();
    std::array<unsigned char, SHA256_DIGEST_LENGTH> digest{};
    SHA256(reinterpret_cast<const unsigned char*>(salted.data()), salted.size(), digest.data());

    constexpr char kDigits[] = "0123456789abcdef";
    std::string id;
    for (size_t index = 0; index < kDeviceIdBytes; ++index)
        id += {kDigits[digest[index] >> 4], kDigits[digest[index] & 15]};
    return id;
}

/// Returns the first part of the locale, such as "de_AT" for "de_AT.UTF-8". Returns an empty text if the locale has
/// another form.
std::string LocaleName() {
    for (const char* variable : {"LC_ALL", "LC_MESSAGES", "LANG"}) {
        const char* value = std::getenv(variable);
        if (!value || !*value) continue;
        const std::string_view locale = value;
        return locale.size() >= 5 && locale[2] == '_' ? std::string(locale.substr(0, 5)) : "";
    }
    return "";
}

/// Returns a text such as "eth0:up,lo:unknown".
std::string NetworkStates() {
    std::string states;
    std::error_code unreadable;
    for (const auto& link : std::filesystem::directory_iterator("/sys/class/net", unreadable)) {
        if (!states.empty()) states += ',';
        states += link.path().filename().string() + ':' + FirstLine(link.path() / "operstate");
    }
    return states;
}

/// Returns a copy of the text. The copy is valid until the same thread calls the library again.
const char* StoreResult(std::string text) {
    thread_local std::string result;
    result = std::move(text);
    return result.c_str();
}

}  // namespace

extern "C" {

const char* CS_ZORV_Foundation_OpenUUIDs() { return StoreResult(DeviceId()); }

int32_t CS_ZORV_Foundation_RequestOpenUUIDs(void (*answer)(const char* text)) {
    if (!answer) return 0;
    try {
        std::thread([answer] { answer(DeviceId().c_str()); }).detach();
        return 1;
    } catch (const std::system_error&) {
        return 0;
    }
}

const char* CS_ZORV_Foundation_LocaleLanguageCode() { return StoreResult(LocaleName().substr(0, 2)); }
const char* CS_ZORV_Foundation_LocaleCountryCode() { return StoreResult(LocaleName().erase(0, 3)); }
const char* CS_ZORV_Foundation_GetNetWorkStates() { return StoreResult(NetworkStates()); }
}
