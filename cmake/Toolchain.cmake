# How everything is compiled and linked: the language, the warnings, and what keeps builds short.

set(CMAKE_CXX_STANDARD 20)
set(CMAKE_CXX_STANDARD_REQUIRED ON)
set(CMAKE_CXX_EXTENSIONS OFF)

# g++ 12 raises -Wrestrict falsely on plain string code. Without fused multiply-adds every machine fights the same battle.
add_compile_options(-Wall -Wextra -Werror -Wno-restrict -Wno-missing-field-initializers -ffp-contract=off
    -ffile-prefix-map=${CMAKE_SOURCE_DIR}/=)
add_link_options(-Wl,--as-needed)

find_program(ccache ccache)
if(ccache)
    # Relative paths let all checkouts of a machine share one cache.
    set(CMAKE_CXX_COMPILER_LAUNCHER ${ccache} base_dir=${CMAKE_SOURCE_DIR} hash_dir=false inode_cache=true
        depend_mode=true sloppiness=pch_defines,time_macros,include_file_mtime,include_file_ctime)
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
