/*
 * Runs the packer from the command line and prints the problems it finds. The exit code is 0
 * without problems, 1 with problems, and 2 if an argument is missing or an exception ends the
 * work.
 */
#include <iostream>

#include "engine/device/ProcessMemory.h"
#include "packer/Packer.h"

int main(int argumentCount, char** arguments) {
    if (argumentCount < 4) {
        std::cerr << "usage: muster-pack DATA_FOLDER CACHE_FOLDER CONTENT_FOLDER...\n";
        return 2;
    }
    ProcessMemory::PrepareHeap();
    try {
        const std::vector<std::string> problems = Packer::Pack(
            {.roots = {arguments + 3, arguments + argumentCount}, .cache = arguments[2], .data = arguments[1]});
        for (const std::string& problem : problems) std::cerr << problem << '\n';
        return problems.empty() ? 0 : 1;
    } catch (const std::exception& error) {
        std::cerr << "muster-pack: " << error.what() << '\n';
        return 2;
    }
}
