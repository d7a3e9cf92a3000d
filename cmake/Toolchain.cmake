# How all targets are compiled and linked: the language, the warnings, and options for short builds.

set(CMAKE_CXX_STANDARD 20)
set(CMAKE_CXX_STANDARD_REQUIRED ON)
set(CMAKE_CXX_EXTENSIONS OFF)

# -Wno-restrict: g++ 12 reports false warnings for simple string code. -ffp-contract=off: without fused multiply-adds,
# battles have the same outcome on all machines.
add_compile_options(-Wall -Wextra -Werror -Wno-restrict -Wno-missing-field-initializers -ffp-contract=off
    -ffile-prefix-map=${CMAKE_SOURCE_DIR}/=)
# The sources of a batch are included files, so g++ would warn about their file-local types as if they were in a header.
add_compile_options(-Wno-subobject-linkage)
# In `T x; try { x = f(); } catch ...`, g++ 12 wrongly removes the initialisation of `x`.
add_compile_options(-fno-tree-dse)
# base/Stack.cpp replaces two functions: `__cxa_throw`, also for libraries, to record the stack of each exception; and
# `dl_iterate_phdr`, to load the debug symbols of the program only.
add_link_options(-Wl,--as-needed -Wl,--export-dynamic-symbol=__cxa_throw -Wl,--wrap=dl_iterate_phdr)

find_program(ccache ccache)
if(ccache)
    # With relative paths, all checkouts on a machine can share one cache. The namespace leaves out wrong objects that
    # were stored with earlier options.
    set(CMAKE_CXX_COMPILER_LAUNCHER env CCACHE_BASEDIR=${CMAKE_SOURCE_DIR} CCACHE_NOHASHDIR=1 CCACHE_INODECACHE=1
        CCACHE_DEPEND=1 CCACHE_PCH_EXTSUM=1 CCACHE_SLOPPINESS=pch_defines,time_macros CCACHE_NAMESPACE=muster ${ccache})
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

# Precompiles the standard headers and any additional ones for `target`. The precompiled header differs between
# checkouts, so the compiler cache identifies it by a ".sum" file with the names of these headers.
function(precompile_headers target)
    target_precompile_headers(${target} PRIVATE ${standardHeaders} ${ARGN})
    file(CONFIGURE OUTPUT ${CMAKE_BINARY_DIR}/CMakeFiles/${target}.dir/cmake_pch.hxx.gch.sum
        CONTENT "${CMAKE_CXX_COMPILER_VERSION} ${standardHeaders} ${ARGN}")
endfunction()
