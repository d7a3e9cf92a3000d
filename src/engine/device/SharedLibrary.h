#pragma once

#include <filesystem>
#include <stdexcept>
#include <string>

/// A library, or an entry of it, is not there.
class NotSupportedError : public std::runtime_error {
public:
    using std::runtime_error::runtime_error;
};

/// A native library that the program can run without. Once opened it stays for the rest of the process.
class SharedLibrary {
public:
    /// Only the folder of `SetFolder` is searched, for "lib<name>.so". Nothing is opened yet.
    explicit SharedLibrary(const std::string& name) : fileName_("lib" + name + ".so") {}

    /// The one folder that is searched, for the libraries that are not open yet. By default it is the program's own.
    static void SetFolder(std::filesystem::path folder);

    /// The C function of that name. Throws `NotSupportedError`; the next call tries again.
    template <class Function>
    Function* Entry(const char* name) {
        return reinterpret_cast<Function*>(Find(name));
    }

private:
    void* Find(const char* name);

    std::string fileName_;
    void* handle_ = nullptr;
};
