# How all targets are compiled and linked: the language, the warnings, and options for short builds.

set(CMAKE_CXX_STANDARD 20)
set(CMAKE_CXX_STANDARD_REQUIRED ON)
set(CMAKE_CXX_EXTENSIONS OFF)

# g++ 12 reports false -Wrestrict warnings for simple string code. Without fused multiply-adds, battles have the same
# outcome on all machines.
add_compile_options(-Wall -Wextra -Werror -Wno-restrict -Wno-missing-field-initializers -ffp-contract=off
    -ffile-prefix-map=${CMAKE_SOURCE_DIR}/=)
# In a batch each source is an included file, so g++ would treat its local types like those of a header.
add_compile_options(-Wno-subobject-linkage)
# g++ 12 wrongly removes the first value of `x` in `T x; try { x = f(); } catch ...`.
add_compile_options(-fno-tree-dse)
# base/Stack.cpp replaces two functions: the one that throws exceptions, also in libraries, to record the stack, and the
# one that lists the loaded files, in which names are looked up.
add_link_options(-Wl,--as-needed -Wl,--export-dynamic-symbol=__cxa_throw -Wl,--wrap=dl_iterate_phdr)

find_program(ccache ccache)
if(ccache)
    # With relative paths, all checkouts on a machine can share one cache.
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

# Precompiles the standard headers and any additional ones for `target`. The result differs between checkouts, so a
# ".sum" file tells the compiler cache what it was made from.
function(precompile_headers target)
    target_precompile_headers(${target} PRIVATE ${standardHeaders} ${ARGN})
    file(CONFIGURE OUTPUT ${CMAKE_BINARY_DIR}/CMakeFiles/${target}.dir/cmake_pch.hxx.gch.sum
        CONTENT "${CMAKE_CXX_COMPILER_VERSION} ${standardHeaders} ${ARGN}")
endfunction()
