# Parsing headers takes most of the compile time, so several sources of a folder are compiled as one file. File-local
# names must therefore differ within a folder. The preset "sanitize" compiles each source separately.

option(MUSTER_BATCHES "Compile the sources of a folder together" ON)

# Replaces the sources in the list `listName` by files that include up to `most` sources of the same folder. They are
# written below batches/ in the build folder. Unlike the files of CMake's UNITY_BUILD they use relative paths, so that
# all checkouts on a machine can share a compiler cache.
function(batch_sources listName most)
    if(NOT MUSTER_BATCHES)
        return()
    endif()
    set(folders)
    foreach(source ${${listName}})
        cmake_path(RELATIVE_PATH source)
        cmake_path(GET source PARENT_PATH folder)
        list(APPEND folders ${folder})
        list(APPEND in_${folder} ${source})
    endforeach()
    list(REMOVE_DUPLICATES folders)

    set(batches)
    foreach(folder ${folders})
        list(LENGTH in_${folder} count)
        math(EXPR size "(${count} - 1) / ((${count} - 1) / ${most} + 1) + 1")
        math(EXPR last "${count} - 1")
        foreach(first RANGE 0 ${last} ${size})
            list(SUBLIST in_${folder} ${first} ${size} members)
            list(GET members 0 name)
            cmake_path(GET name STEM name)
            set(batch ${CMAKE_BINARY_DIR}/batches/${folder}/From${name}.cpp)
            list(TRANSFORM members REPLACE ".+" "#include \"\\0\"\n")
            string(JOIN "" text ${members})
            file(CONFIGURE OUTPUT ${batch} CONTENT "${text}")
            list(APPEND batches ${batch})
        endforeach()
    endforeach()
    set(${listName} ${batches} PARENT_SCOPE)
endfunction()
