#pragma once

#include <filesystem>
#include <stdexcept>
#include <string>

/// Thrown if a native library or one of its functions is missing.
class NotSupportedError : public std::runtime_error {
public:
    using std::runtime_error::runtime_error;
};

/// An optional native library. It stays loaded until the process exits.
class SharedLibrary {
public:
    /// Searches only the folder of `SetFolder`, for "lib<name>.so". The library is loaded at the first `Entry`.
    explicit SharedLibrary(const std::string& name) : fileName_("lib" + name + ".so") {}

    /// Sets the folder for libraries that are not loaded yet. Default: the program's own folder.
    static void SetFolder(std::filesystem::path folder);

    /// Returns the C function with this name. Throws `NotSupportedError` if it is missing; the next call tries again.
    template <class Function>
    Function* Entry(const char* name) {
        return reinterpret_cast<Function*>(Find(name));
    }

private:
    void* Find(const char* name);

    std::string fileName_;
    void* handle_ = nullptr;
};
