/*
 * Creates a folder with a unique name below the system's temporary one, and reads and writes files
 * relative to it.
 */
#include "tests/support/TemporaryFolder.h"

#include <cstdlib>
#include <fstream>
#include <sstream>

TemporaryFolder::TemporaryFolder() {
    std::string name = std::filesystem::temp_directory_path() / "muster-XXXXXX";
    // `mkdtemp` replaces the six X in place, so `name` is the real path only after this call.
    if (!mkdtemp(name.data())) throw std::system_error(errno, std::generic_category(), name);
    path_ = name;
}

TemporaryFolder::~TemporaryFolder() {
    std::error_code ignored;
    // The overload with an error code does not throw for a failed removal, as an exception leaving
    // a destructor would end the program.
    std::filesystem::remove_all(path_, ignored);
}

std::filesystem::path TemporaryFolder::Write(const std::filesystem::path& name, std::string_view content) const {
    const std::filesystem::path file = path_ / name;
    std::filesystem::create_directories(file.parent_path());
    if (!(std::ofstream(file, std::ios::binary) << content)) throw std::runtime_error("cannot write " + file.string());
    return file;
}

std::string TemporaryFolder::Read(const std::filesystem::path& name) const {
    std::ostringstream content;
    // A file that cannot be opened yields no characters, so the text stays empty.
    content << std::ifstream(path_ / name, std::ios::binary).rdbuf();
    return content.str();
}
