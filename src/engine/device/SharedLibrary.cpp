#include "engine/device/SharedLibrary.h"

#include <dlfcn.h>

#include "base/Format.h"
#include "engine/storage/Folders.h"

SharedLibrary::SharedLibrary(const std::string& name) : file_(Folders::Program() / ("lib" + name + ".so")) {}

void* SharedLibrary::Find(const char* name) {
    if (!handle_) handle_ = dlopen(file_.c_str(), RTLD_NOW | RTLD_LOCAL);
    void* entry = handle_ ? dlsym(handle_, name) : nullptr;
    if (!entry) throw NotSupportedError(Format("{0} is not supported: {1}", name, dlerror()));
    return entry;
}
