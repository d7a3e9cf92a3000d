/*
 * Puts fixed options for a hidden window and a relative save folder before the arguments of the
 * test, and hands them to `ChildProcess` with the working folder.
 */
#include "tests/support/RunningProgram.h"

#include "engine/storage/Folders.h"

namespace {

std::vector<std::string> CommandLine(const std::vector<std::string>& arguments) {
    std::vector<std::string> words{Folders::Program() / "muster", "--hidden", "--save", "save"};
    words.insert(words.end(), arguments.begin(), arguments.end());
    return words;
}

}  // namespace

RunningProgram::RunningProgram(const TemporaryFolder& folder, const std::vector<std::string>& arguments)
    : ChildProcess(CommandLine(arguments), folder.Path()) {}

std::string InScripts(std::string_view name) {
    // Goes up two levels: a program in "/a/b/c" has its scripts in "/a/scripts".
    return Folders::Program().parent_path().parent_path() / "scripts" / name;
}
