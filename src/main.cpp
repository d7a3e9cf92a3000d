#include <cstdlib>
#include <vector>

#include "app/program/Program.h"

int main(int argc, char** argv) {
    const std::vector<std::string_view> arguments(argv + 1, argv + argc);

    // Workers may still be busy inside libraries, which an ordinary exit would take apart under them.
    std::quick_exit(Program::Run(arguments));
}
