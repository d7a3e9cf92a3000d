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
    /// The library is the file "lib<name>.so" in the folder of `SetFolder`. It is loaded at the first call of `Entry`.
    explicit SharedLibrary(const std::string& name) : fileName_("lib" + name + ".so") {}

    /// Sets the folder for libraries that are not loaded yet. Default: the program's own folder.
    static void SetFolder(std::filesystem::path folder);

    /// Returns the C function with this name. Throws `NotSupportedError` if the library or the function is missing. A
    /// later call tries again.
    template <class Function>
    Function* Entry(const char* name) {
        return reinterpret_cast<Function*>(Find(name));
    }

private:
    void* Find(const char* name);

    std::string fileName_;
    void* handle_ = nullptr;
};
