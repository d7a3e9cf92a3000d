# A program fuzz-NAME for each tests/fuzz/NAMEFuzz.cpp. scripts/fuzz builds and runs them. They need libFuzzer (Debian:
# libclang-rt-dev). Each build compiles their sources, so that compile errors are noticed.

file(GLOB fuzzSources CONFIGURE_DEPENDS tests/fuzz/*Fuzz.cpp)
add_library(fuzz-sources OBJECT ${fuzzSources})
target_link_libraries(fuzz-sources PRIVATE client support)
target_compile_options(fuzz-sources PRIVATE -O0)
target_precompile_headers(fuzz-sources REUSE_FROM support)

file(GLOB fuzzEngines /usr/lib/llvm-*/lib/clang/*/lib/linux/libclang_rt.fuzzer-${CMAKE_SYSTEM_PROCESSOR}.a)
if(NOT fuzzEngines)
    return()
endif()
list(GET fuzzEngines -1 fuzzEngine)

# Only the folders that read external data are compiled a second time, with sanitizers and coverage.
string(JOIN "|" readers
    act/
    base/
    chat/
    battle/armies/ battle/levels/
    core/compression/ core/delimited/ core/localization/ core/nrbf/ core/resources/manifest/ core/resources/web/
    engine/audio/ engine/bundles/ engine/content/ engine/graphics/ engine/scene/ engine/text/ engine/video/
    foundation/config/
    game/armies/ game/progress/ game/save/ game/shop/ game/idle/
    map/
    net/tcp/ net/transport/ net/udp/
    protocol/codec/ protocol/streams/
    ui/widgets/rich/)
set(readers "/src/(${readers})")
set(readerSources ${clientSources})
list(FILTER readerSources INCLUDE REGEX "${readers}")

set(sanitizers -fsanitize=address,undefined,float-cast-overflow -fno-sanitize-recover=all)
add_library(fuzz-readers OBJECT EXCLUDE_FROM_ALL ${readerSources})
target_link_libraries(fuzz-readers PUBLIC client)
target_compile_options(fuzz-readers PUBLIC -Og ${sanitizers} PRIVATE -fsanitize-coverage=trace-pc,trace-cmp)
precompile_headers(fuzz-readers)

# Fixtures of the fuzzers. In a static library, so that each program links only those that it uses.
add_library(fuzz-support STATIC EXCLUDE_FROM_ALL tests/support/map/MapFileWriter.cpp tests/support/map/SmallWorld.cpp
    tests/support/act/SmallStage.cpp tests/support/TestClock.cpp
    tests/support/ShippedBundles.cpp tests/support/TemporaryFolder.cpp tests/support/TestStore.cpp)
target_include_directories(fuzz-support PRIVATE . src)

set(otherObjects "$<FILTER:$<TARGET_OBJECTS:client>,EXCLUDE,${readers}|gch$>")
foreach(source ${fuzzSources})
    string(REGEX REPLACE ".*/(.*)Fuzz.cpp" "fuzz-\\1" program ${source})
    add_executable(${program} EXCLUDE_FROM_ALL ${source} tests/fuzz/Coverage.cpp)
    target_link_libraries(${program} PRIVATE fuzz-readers fuzz-support ${otherObjects} ${fuzzEngine})
    target_link_options(${program} PRIVATE ${sanitizers} -Wl,--wrap=__sanitizer_cov_trace_pc)
    add_dependencies(${program} client)
endforeach()
