/*
 * Maps a regular file read-only and returns its bytes together with the owner of the mapping,
 * whose deleter unmaps it.
 */
#include "engine/storage/MappedFile.h"

#include <fcntl.h>
#include <sys/mman.h>
#include <sys/stat.h>
#include <unistd.h>

namespace {

Result<SharedBytes> MapDescriptor(int descriptor) {
    struct stat facts {};
    if (fstat(descriptor, &facts) != 0 || !S_ISREG(facts.st_mode)) return Failure{"not a regular file"};
    const auto size = static_cast<size_t>(facts.st_size);
    // `mmap` rejects a length of 0, so an empty file yields empty bytes without a mapping.
    if (size == 0) return SharedBytes{};
    void* start = mmap(nullptr, size, PROT_READ, MAP_PRIVATE, descriptor, 0);
    if (start == MAP_FAILED) return Failure{std::generic_category().message(errno)};
    return SharedBytes{std::shared_ptr<void>(start, [size](void* mapping) { munmap(mapping, size); }),
                       {static_cast<const uint8_t*>(start), size}};
}

}  // namespace

Result<SharedBytes> MapFile(const std::string& path) {
    // `O_NONBLOCK` keeps `open` from waiting for a writer if the path is a FIFO, which the file
    // type check then rejects.
    const int descriptor = open(path.c_str(), O_RDONLY | O_CLOEXEC | O_NONBLOCK);
    if (descriptor < 0) return Failure{path + ": " + std::generic_category().message(errno)};
    Result<SharedBytes> bytes = MapDescriptor(descriptor);
    // The mapping outlives the descriptor.
    close(descriptor);
    if (!bytes) return Failure{path + ": " + bytes.Error()};
    return bytes;
}
