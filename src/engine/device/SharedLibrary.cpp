/*
 * Loads a library at the first lookup and turns a failure of `dlopen` or `dlsym` into an exception
 * with the loader's message.
 */
#include "engine/device/SharedLibrary.h"

#include <dlfcn.h>

#include "base/Format.h"
#include "base/Immortal.h"
#include "engine/storage/Folders.h"

namespace {

struct LibraryFolder {
    std::filesystem::path path = Folders::Program();
};
Immortal<LibraryFolder> gLibraryFolder;

}  // namespace

void SharedLibrary::SetFolder(std::filesystem::path folder) { gLibraryFolder->path = std::move(folder); }

void* SharedLibrary::Find(const char* name) {
    // A failed load leaves `handle_` null, so the next call starts over.
    if (!handle_) handle_ = dlopen((gLibraryFolder->path / fileName_).c_str(), RTLD_NOW | RTLD_LOCAL);
    void* entry = handle_ ? dlsym(handle_, name) : nullptr;
    if (!entry) throw NotSupportedError(Format("{0} is not supported: {1}", name, dlerror()));
    return entry;
}
