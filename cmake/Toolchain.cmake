# How everything is compiled and linked: the language, the warnings, and what keeps builds short.

set(CMAKE_CXX_STANDARD 20)
set(CMAKE_CXX_STANDARD_REQUIRED ON)
set(CMAKE_CXX_EXTENSIONS OFF)

# g++ 12 raises -Wrestrict falsely on plain string code. Without fused multiply-adds every machine fights the same battle.
add_compile_options(-Wall -Wextra -Werror -Wno-restrict -Wno-missing-field-initializers -ffp-contract=off
    -ffile-prefix-map=${CMAKE_SOURCE_DIR}/=)
# In a batch every source is an included file, where g++ would take its local types for a header's.
add_compile_options(-Wno-subobject-linkage)
# g++ 12 takes the first value of `x` in `T x; try { x = f(); } catch ...` for a dead store.
add_compile_options(-fno-tree-dse)
# Two functions go through base/Stack.cpp: every throw, a library's too, which notes where it happened, and the list of
# the loaded files, in which names are looked up.
add_link_options(-Wl,--as-needed -Wl,--export-dynamic-symbol=__cxa_throw -Wl,--wrap=dl_iterate_phdr)

find_program(ccache ccache)
if(ccache)
    # Relative paths let all checkouts of a machine share one cache.
    set(CMAKE_CXX_COMPILER_LAUNCHER env CCACHE_BASEDIR=${CMAKE_SOURCE_DIR} CCACHE_NOHASHDIR=1 CCACHE_INODECACHE=1
        CCACHE_DEPEND=1 CCACHE_PCH_EXTSUM=1
        CCACHE_SLOPPINESS=pch_defines,time_macros,include_file_mtime,include_file_ctime ${ccache})
    add_compile_options(-fpch-preprocess)
endif()

find_program(mold mold)
if(mold)
    add_link_options(-fuse-ld=mold)
endif()

set(standardHeaders
    <algorithm> <array> <atomic> <bit> <charconv> <chrono> <cmath> <condition_variable> <coroutine> <cstdint> <cstring>
    <deque> <filesystem> <functional> <limits> <list> <map> <memory> <mutex> <numeric> <optional> <set> <span>
    <stdexcept> <string> <string_view> <thread> <unordered_map> <unordered_set> <utility> <variant> <vector>)

# Precompiles the standard headers and any further ones for `target`. No two checkouts get the same bytes, so the cache
# is told in a ".sum" file what they were made from.
function(precompile_headers target)
    target_precompile_headers(${target} PRIVATE ${standardHeaders} ${ARGN})
    file(CONFIGURE OUTPUT ${CMAKE_BINARY_DIR}/CMakeFiles/${target}.dir/cmake_pch.hxx.gch.sum
        CONTENT "${CMAKE_CXX_COMPILER_VERSION} ${standardHeaders} ${ARGN}")
endfunction()
