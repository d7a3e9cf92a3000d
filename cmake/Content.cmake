# The packer, and the data folder that it keeps up to date for the program and the tests of every preset.

find_package(Python3 REQUIRED COMPONENTS Interpreter)
pkg_check_modules(PackerLibraries REQUIRED IMPORTED_TARGET harfbuzz-subset librsvg-2.0)

file(GLOB_RECURSE packerSources CONFIGURE_DEPENDS src/packer/*.cpp)
list(FILTER packerSources EXCLUDE REGEX "/main\\.cpp$")
batch_sources(packerSources 12)
add_library(packer OBJECT ${packerSources})
target_link_libraries(packer PUBLIC client PkgConfig::PackerLibraries)
precompile_headers(packer)

add_executable(muster-pack src/packer/main.cpp)
target_link_libraries(muster-pack PRIVATE client packer)

cmake_path(GET CMAKE_BINARY_DIR PARENT_PATH sharedFolder)
set(drawnFolder ${sharedFolder}/drawn)

file(GLOB_RECURSE drawingProgram CONFIGURE_DEPENDS art/*.py)
add_custom_command(OUTPUT ${drawnFolder}/.complete
    COMMAND ${CMAKE_COMMAND} -E rm -rf ${drawnFolder}
    COMMAND Python3::Interpreter -B art/draw.py ${drawnFolder}
    COMMAND ${CMAKE_COMMAND} -E touch ${drawnFolder}/.complete
    DEPENDS ${drawingProgram}
    WORKING_DIRECTORY ${CMAKE_SOURCE_DIR}
    COMMENT "Drawing pictures")

# Runs at every build: the packer knows best what changed, and is quick when nothing did.
add_custom_target(data ALL
    COMMAND flock ${sharedFolder}/pack.lock $<TARGET_FILE:muster-pack> ${sharedFolder}/data ${sharedFolder}/pack-cache
        content ${drawnFolder}
    DEPENDS muster-pack ${drawnFolder}/.complete
    WORKING_DIRECTORY ${CMAKE_SOURCE_DIR}
    COMMENT "Packing content")
