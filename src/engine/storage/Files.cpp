/*
 * Wraps POSIX and std::filesystem calls so that their failures come back as a Status or Result
 * with a message. Write prepares the full content in a draft beside the target and renames it into
 * place, so a reader opens either the old or the new file. Rename falls back on Read, Write and
 * Remove across file systems, and Write and Append create the folder first.
 */
#include "engine/storage/Files.h"

#include <fcntl.h>
#include <sys/file.h>
#include <sys/stat.h>
#include <unistd.h>

#include <algorithm>

#include "base/Format.h"
#include "base/TextDecoding.h"

namespace {

using Path = Files::Path;

// Owns one descriptor. Closing it also releases a flock taken on it, and copying is deleted
// because two owners would close it twice.
class OpenFile {
public:
    OpenFile(const Path& path, int flags, mode_t mode = 0666)
        : descriptor_(open(path.c_str(), flags | O_CLOEXEC, mode)) {}
    OpenFile(const OpenFile&) = delete;
    OpenFile& operator=(const OpenFile&) = delete;
    ~OpenFile() {
        if (IsOpen()) close(descriptor_);
    }

    bool IsOpen() const { return descriptor_ >= 0; }
    int Descriptor() const { return descriptor_; }

    bool IsStillAt(const Path& path) const {
        struct stat opened, named;
        return fstat(descriptor_, &opened) == 0 && stat(path.c_str(), &named) == 0 && opened.st_ino == named.st_ino;
    }

    bool WriteAll(ByteView content) const {
        while (!content.empty()) {
            // write may take only part: of 100000 bytes it might accept 60000, and the next round
            // sends the other 40000. A call interrupted by a signal is repeated.
            const ssize_t count = TEMP_FAILURE_RETRY(write(descriptor_, content.data(), content.size()));
            if (count < 0) return false;
            content = content.subspan(count);
        }
        return true;
    }

private:
    int descriptor_;
};

// The default reason is read from errno at the point of call, so call this before anything else
// can change errno.
Failure Cannot(std::string_view deed, const Path& path, std::error_code reason = {errno, std::generic_category()}) {
    return {Format("cannot {0} {1}: {2}", deed, path.string(), reason.message())};
}

/// True for a device, pipe or socket, for example /dev/null. `Files::Write` must not replace it by a regular file.
bool IsSpecial(const Path& path) {
    std::error_code ignored;
    return std::filesystem::is_other(path, ignored);
}

Status CreateFolderOf(const Path& file) {
    return file.has_parent_path() ? Files::CreateFolder(file.parent_path()) : Status();
}

Result<std::vector<Path>> EntriesIn(const Path& folder, bool (*isWanted)(const Path&)) {
    std::vector<Path> paths;
    std::error_code error;
    for (std::filesystem::directory_iterator entry(folder, error), end; entry != end; entry.increment(error)) {
        if (isWanted(entry->path())) paths.push_back(entry->path());
    }
    // A failed construction or increment makes entry equal to end, so the loop just stops; only
    // this check tells it from a complete listing.
    if (error) return Cannot("list", folder, error);
    std::ranges::sort(paths);
    return paths;
}

}  // namespace

bool Files::Exists(const Path& file) {
    std::error_code ignored;
    return std::filesystem::is_regular_file(file, ignored);
}

bool Files::FolderExists(const Path& folder) {
    std::error_code ignored;
    return std::filesystem::is_directory(folder, ignored);
}

Result<Bytes> Files::Read(const Path& file, size_t maxSize) {
    const OpenFile input(file, O_RDONLY);
    if (!input.IsOpen()) return Cannot("read", file);

    Bytes content;
    std::error_code sizeUnknown;
    if (const auto size = std::filesystem::file_size(file, sizeUnknown); size <= maxSize) content.reserve(size);
    while (true) {
        uint8_t piece[64 * 1024];
        const ssize_t count = TEMP_FAILURE_RETRY(read(input.Descriptor(), piece, sizeof piece));
        if (count == 0) return content;
        if (count < 0) return Cannot("read", file);
        // Exactly maxSize bytes are accepted; one more fails.
        if (content.size() + count > maxSize) return Cannot("read", file, make_error_code(std::errc::file_too_large));
        content.insert(content.end(), piece, piece + count);
    }
}

Result<std::string> Files::ReadText(const Path& file, size_t maxSize) {
    const Result<Bytes> content = Read(file, maxSize);
    if (!content) return Failure{content.Error()};
    return DecodeText(*content);
}

// The temporary file, the draft, has a fixed name, so killed processes leave at most one draft for each file.
// Concurrent writers lock the draft.
Status Files::Write(const Path& file, ByteView content, Readers readers) {
    if (Status status = CreateFolderOf(file); !status) return status;
    if (IsSpecial(file)) return Failure{Format("cannot write {0}: it is not a regular file", file.string())};
    const Path draftPath = file.string() + ".draft~";
    while (true) {
        // There is no O_TRUNC, because another writer may be filling this draft; emptying it waits
        // until after flock. O_NOFOLLOW makes the open fail if the draft name is a symbolic link.
        const OpenFile draft(draftPath, O_WRONLY | O_CREAT | O_NOFOLLOW, readers == Readers::OwnerOnly ? 0600 : 0666);
        if (!draft.IsOpen()) return Cannot("write", file);
        // While this waited for the lock, the previous holder may have renamed the draft to the
        // target. Writing would then change the finished file, so a new draft is opened.
        if (TEMP_FAILURE_RETRY(flock(draft.Descriptor(), LOCK_EX)) == 0 && !draft.IsStillAt(draftPath)) continue;

        // fdatasync precedes rename, so that after a crash the name does not point to content that
        // had not reached the disk.
        if (ftruncate(draft.Descriptor(), 0) == 0 && draft.WriteAll(content) && fdatasync(draft.Descriptor()) == 0 &&
            rename(draftPath.c_str(), file.c_str()) == 0) {
            return {};
        }
        const Failure failure = Cannot("write", file);
        // Runs before the lock is released, so as not to delete the draft of the next writer. The
        // Failure was made first because unlink can change errno.
        unlink(draftPath.c_str());
        return failure;
    }
}

Status Files::Append(const Path& file, ByteView content) {
    if (Status status = CreateFolderOf(file); !status) return status;
    const OpenFile output(file, O_WRONLY | O_CREAT | O_APPEND);
    if (!output.IsOpen() || !output.WriteAll(content)) return Cannot("append to", file);
    return {};
}

// If `to` is on another file system, copies the file and then removes the original.
Status Files::Rename(const Path& from, const Path& to) {
    if (rename(from.c_str(), to.c_str()) == 0) return {};
    if (errno != EXDEV) return Cannot("rename", from);

    const Result<Bytes> content = Read(from);
    if (!content) return Failure{content.Error()};
    std::error_code unknown;
    // Mode 0644 gives Anyone and 0600 gives OwnerOnly.
    const auto othersMay = std::filesystem::status(from, unknown).permissions() & std::filesystem::perms::others_read;
    const Readers readers = othersMay == std::filesystem::perms::none ? Readers::OwnerOnly : Readers::Anyone;
    if (Status written = Write(to, *content, readers); !written) return written;
    return Remove(from);
}

Status Files::Remove(const Path& file) {
    // A file that is already gone counts as removed.
    if (unlink(file.c_str()) != 0 && errno != ENOENT) return Cannot("remove", file);
    return {};
}

Status Files::CreateFolder(const Path& folder) {
    std::error_code error;
    std::filesystem::create_directories(folder, error);
    if (error) return Cannot("create the folder", folder, error);
    return {};
}

Result<std::vector<Path>> Files::FilesIn(const Path& folder) { return EntriesIn(folder, Exists); }

Result<std::vector<Path>> Files::FoldersIn(const Path& folder) { return EntriesIn(folder, FolderExists); }
