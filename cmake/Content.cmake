# The packer, and the data folder that it writes. The program and the tests of all presets use the same data folder.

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

# Each drawing program writes to its own folder, and lists the files on which its pictures depend in ".sources".
file(GLOB drawingPrograms CONFIGURE_DEPENDS art/programs/[a-z]*.py)
foreach(file ${drawingPrograms})
    cmake_path(GET file STEM program)
    set(folder ${CMAKE_BINARY_DIR}/drawn/${program})
    add_custom_command(OUTPUT ${folder}/.complete
        COMMAND ${CMAKE_COMMAND} -E rm -rf ${folder}
        COMMAND Python3::Interpreter -B art/draw.py ${program} ${folder}
        DEPFILE ${folder}/.sources
        WORKING_DIRECTORY ${CMAKE_SOURCE_DIR}
        COMMENT "Drawing ${program}")
    list(APPEND drawnFolders ${folder})
    list(APPEND drawnMarks ${folder}/.complete)
endforeach()

# The certificates that the game trusts are copied from the system that runs the build.
set(systemCertificates /etc/ssl/certs/ca-certificates.crt)
set(folder ${CMAKE_BINARY_DIR}/drawn/certificates)
add_custom_command(OUTPUT ${folder}/cacert.pem
    COMMAND ${CMAKE_COMMAND} -E copy ${systemCertificates} ${folder}/cacert.pem
    DEPENDS ${systemCertificates}
    COMMENT "Copying the system's certificates")
list(APPEND drawnFolders ${folder})
list(APPEND drawnMarks ${folder}/cacert.pem)

# The packer's cache is deleted when the code that creates its pictures and fonts has been compiled again.
set(cacheMark ${CMAKE_BINARY_DIR}/pack-cache-deleted)
set(cachedCode "(packer/steps|engine/graphics/assets)/")
add_custom_command(OUTPUT ${cacheMark}
    COMMAND flock ${sharedFolder}/pack.lock ${CMAKE_COMMAND} -E rm -rf ${sharedFolder}/pack-cache
    COMMAND ${CMAKE_COMMAND} -E touch ${cacheMark}
    DEPENDS "$<FILTER:$<TARGET_OBJECTS:packer>;$<TARGET_OBJECTS:client>,INCLUDE,${cachedCode}>"
    COMMENT "Deleting the packer's cache")

# Runs in each build. The packer detects changes itself, and is fast if there are none.
add_custom_target(data ALL
    COMMAND flock ${sharedFolder}/pack.lock $<TARGET_FILE:muster-pack> ${sharedFolder}/data ${sharedFolder}/pack-cache
        content ${drawnFolders}
    DEPENDS muster-pack ${cacheMark} ${drawnMarks}
    WORKING_DIRECTORY ${CMAKE_SOURCE_DIR}
    COMMENT "Packing content")
