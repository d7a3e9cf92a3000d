# A program fuzz-NAME for each tests/fuzz/NAMEFuzz.cpp; scripts/fuzz builds and runs one. They need libFuzzer
# (Debian: libclang-rt-dev), but every build compiles their sources, so that none falls behind the code.

file(GLOB fuzzSources CONFIGURE_DEPENDS tests/fuzz/*Fuzz.cpp)
add_library(fuzz-sources OBJECT ${fuzzSources})
target_link_libraries(fuzz-sources PRIVATE client)
target_precompile_headers(fuzz-sources REUSE_FROM client)

file(GLOB fuzzEngines /usr/lib/llvm-*/lib/clang/*/lib/linux/libclang_rt.fuzzer-${CMAKE_SYSTEM_PROCESSOR}.a)
if(NOT fuzzEngines)
    return()
endif()
list(GET fuzzEngines -1 fuzzEngine)

# Only the code that reads outside data is compiled again, watched by the sanitizers and reporting its branches.
string(JOIN "|" readers
    base/Compression base/Describe base/Format base/Json base/Lines base/Strings base/TextDecoding base/Utf
    core/compression/ core/delimited/ core/localization/ core/nrbf/
    core/resources/manifest/BundleDatas core/resources/web/WebAssetsCachingManifest
    engine/audio/VorbisStream engine/bundles/BundleFile engine/bundles/ShippedHashes engine/content/
    engine/graphics/Picture engine/graphics/Sprite engine/scene/Template
    foundation/config/cells/ foundation/config/ICfg
    net/tcp/SplitPack net/transport/CPack protocol/codec/ protocol/streams/)
set(readers "/src/(${readers})")
set(readerSources ${clientSources})
list(FILTER readerSources INCLUDE REGEX "${readers}")

set(sanitizers -fsanitize=address,undefined,float-cast-overflow -fno-sanitize-recover=all)
add_library(fuzz-readers OBJECT EXCLUDE_FROM_ALL ${readerSources})
target_link_libraries(fuzz-readers PUBLIC client)
target_compile_options(fuzz-readers PUBLIC -Og ${sanitizers} PRIVATE -fsanitize-coverage=trace-pc,trace-cmp)
target_precompile_headers(fuzz-readers PRIVATE ${standardHeaders})

set(otherObjects "$<FILTER:$<TARGET_OBJECTS:client>,EXCLUDE,${readers}|gch$>")
foreach(source ${fuzzSources})
    string(REGEX REPLACE ".*/(.*)Fuzz.cpp" "fuzz-\\1" program ${source})
    add_executable(${program} EXCLUDE_FROM_ALL ${source} tests/fuzz/Coverage.cpp)
    target_link_libraries(${program} PRIVATE fuzz-readers ${otherObjects} ${fuzzEngine})
    target_link_options(${program} PRIVATE ${sanitizers} -Wl,--wrap=__sanitizer_cov_trace_pc)
    add_dependencies(${program} client)
endforeach()
