#include "base/Stack.h"

#include <backtrace.h>
#include <cxxabi.h>
#include <dlfcn.h>
#include <execinfo.h>
#include <link.h>

#include <algorithm>
#include <cstdlib>
#include <memory>
#include <string_view>
#include <utility>

#include "base/Strings.h"

namespace {

thread_local Stack gLastThrow;

std::string Demangle(const char* name) {
    const std::unique_ptr<char, decltype(&std::free)> plain(abi::__cxa_demangle(name, nullptr, nullptr, nullptr),
                                                            &std::free);
    return plain ? plain.get() : name;
}

void IgnoreError(void*, const char*, int) {}

bool IsReported(std::string_view file) {
    const bool isOurs =
        !file.starts_with("/usr/") && (Strings::Contains(file, "src/") || Strings::Contains(file, "tests/"));
    constexpr std::string_view kLogFiles[] = {"base/Stack.cpp", "base/Log.cpp", "base/Guard.h", "log/D.h"};
    return isOurs &&
           std::ranges::none_of(kLogFiles, [file](std::string_view ending) { return file.ends_with(ending); });
}

int AppendCall(void* text, uintptr_t, const char* file, int line, const char* function) {
    if (!file || !function || !IsReported(file)) return 0;
    std::string name = Demangle(function);
    name.resize(std::min(name.size(), name.find('(', name.starts_with("(anonymous") ? 1 : 0)));
    if (name == "operator") name = "a closure";
    const std::string_view path = file;
    *static_cast<std::string*>(text) +=
        "  at " + name + " (" + std::string(path.substr(path.rfind('/') + 1)) + ":" + std::to_string(line) + ")\n";
    return 0;
}

/// Loads the program's debug symbols. The library loads them at the first look-up, so this function looks up the
/// address 0. Other threads that need the symbols wait for this function instead of loading them too.
backtrace_state* OpenSymbols() {
    constexpr int kThreaded = 1;
    backtrace_state* const symbols = backtrace_create_state(nullptr, kThreaded, IgnoreError, nullptr);
    std::string ignored;
    if (symbols) backtrace_pcinfo(symbols, 0, AppendCall, IgnoreError, &ignored);
    return symbols;
}

}  // namespace

// Replaces the C++ runtime's function that throws a new exception, also for exceptions of the standard library. Records
// the stack here, because the stack is already unwound when a catch block runs.
[[noreturn]] void RecordStackAndThrow(void* exception, void* type, void (*destroy)(void*)) asm("__cxa_throw");
void RecordStackAndThrow(void* exception, void* type, void (*destroy)(void*)) {
    static const auto runtimeThrow = reinterpret_cast<decltype(&RecordStackAndThrow)>(dlsym(RTLD_NEXT, "__cxa_throw"));
    gLastThrow = Stack::Here();
    runtimeThrow(exception, type, destroy);
    std::abort();
}

using FileVisitor = int (*)(dl_phdr_info* file, size_t size, void* data);
int VisitAllFiles(FileVisitor visitor, void* data) asm("__real_dl_iterate_phdr");

// Replaces the function with which the symbol look-up lists the loaded files. Visits only the first file, the program,
// because the debug symbols of libraries can need much memory.
int VisitProgram(FileVisitor visitor, void* data) asm("__wrap_dl_iterate_phdr");
int VisitProgram(FileVisitor visitor, void* data) {
    std::pair visit(visitor, data);
    const FileVisitor visitOnce = [](dl_phdr_info* program, size_t size, void* visit) {
        const auto& [visitor, data] = *static_cast<std::pair<FileVisitor, void*>*>(visit);
        visitor(program, size, data);
        return 1;
    };
    return VisitAllFiles(visitOnce, &visit);
}

Stack Stack::Here() {
    Stack stack;
    stack.count_ = backtrace(stack.addresses_.data(), static_cast<int>(stack.addresses_.size()));
    return stack;
}

Stack Stack::OfLastThrow() { return gLastThrow; }

std::string Stack::Text() const {
    static backtrace_state* const symbols = OpenSymbols();
    std::string text;
    for (int index = 0; symbols && index < count_; ++index) {
        const uintptr_t callAddress = reinterpret_cast<uintptr_t>(addresses_[index]) - 1;
        backtrace_pcinfo(symbols, callAddress, AppendCall, IgnoreError, &text);
    }
    return text;
}

std::string FullTypeName(const std::type_info& type) { return Demangle(type.name()); }

std::string ShortTypeName(const std::type_info& type) {
    const std::string name = FullTypeName(type);
    const size_t separator = name.rfind("::", name.find('<'));
    return separator == std::string::npos ? name : name.substr(separator + 2);
}
