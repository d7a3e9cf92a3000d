#include <cstdlib>
#include <vector>

#include "app/program/Program.h"

int main(int argc, char** argv) {
    const std::vector<std::string_view> arguments(argv + 1, argv + argc);

    // A normal exit would destroy objects of libraries that worker threads may still use.
    std::quick_exit(Program::Run(arguments));
}
