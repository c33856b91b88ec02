# Writes files that include a dozen sources each, to be compiled in their place. CMake's own would name the sources by
# absolute path, and then ccache has to preprocess them again in every checkout.
function(add_batches result folder)
    set(batches "")
    list(LENGTH ARGN count)
    math(EXPR last "(${count} - 1) / 12")
    foreach(index RANGE ${last})
        math(EXPR first "${index} * 12")
        list(SUBLIST ARGN ${first} 12 batch)
        list(TRANSFORM batch REPLACE "(.+)" "#include \"\\1\"\n")
        list(JOIN batch "" text)
        set(file ${CMAKE_BINARY_DIR}/batches/${folder}/batch${index}.cpp)
        file(CONFIGURE OUTPUT ${file} CONTENT "${text}" @ONLY)
        list(APPEND batches ${file})
    endforeach()
    set(${result} ${batches} PARENT_SCOPE)
endfunction()

# What the fuzzers try out. All else is compiled as for the sanitizers, and so comes from the cache.
set(fuzzed_folders
    src/engine/audio src/engine/content src/engine/json src/engine/net src/engine/netplay src/engine/render
    src/engine/render/models src/engine/text
    src/data/device src/data/packets src/data/records/matchmaking src/data/records/social src/data/wire
    src/net/offline src/multiplayer/match standin/matchmaking standin/social)

# add_layer(NAME ROOT [USES target...] [EXCEPT folder])
#
# Makes one object library, in unity batches, of each folder under ROOT, and the target NAME that stands for all of
# them. Programs link the objects themselves and not an archive, so types that only content names are never dropped.
function(add_layer name root)
    cmake_parse_arguments(layer "" EXCEPT USES ${ARGN})
    add_library(${name} INTERFACE)
    target_link_libraries(${name} INTERFACE ${layer_USES})

    file(GLOB_RECURSE sources CONFIGURE_DEPENDS RELATIVE ${CMAKE_SOURCE_DIR} ${root}/*.cpp)
    if(layer_EXCEPT)
        list(FILTER sources EXCLUDE REGEX "^${layer_EXCEPT}/")
    endif()

    foreach(source IN LISTS sources)
        cmake_path(GET source PARENT_PATH folder)
        list(APPEND folders ${folder})
        list(APPEND sources_of_${folder} ${source})
    endforeach()
    list(REMOVE_DUPLICATES folders)

    foreach(folder IN LISTS folders)
        string(REPLACE "/" "." target "${folder}.objects")
        add_batches(batches ${folder} ${sources_of_${folder}})
        add_library(${target} OBJECT EXCLUDE_FROM_ALL ${batches})
        set_target_properties(${target} PROPERTIES OPTIMIZE_DEPENDENCIES ON)
        target_link_libraries(${target} PRIVATE ${layer_USES})
        if(NOT CMAKE_CXX_FLAGS MATCHES NDEBUG)
            if(root MATCHES "^tests/" OR (QUICK_BUILD AND root STREQUAL "src/menu"))
                target_compile_options(${target} PRIVATE -O0)  # Optimising a test or a menu takes longer than it saves.
            endif()
        elseif(root MATCHES "^(src/(services|net|ui|social|menu|tools|app)|standin)")
            target_compile_options(${target} PRIVATE -Os)  # It is most of the program, and waits for taps or servers.
        endif()
        if(FUZZ AND folder IN_LIST fuzzed_folders)
            target_compile_options(${target} PRIVATE -fsanitize=fuzzer-no-link)
        endif()
        target_sources(${name} INTERFACE $<$<STREQUAL:$<TARGET_PROPERTY:TYPE>,EXECUTABLE>:$<TARGET_OBJECTS:${target}>>)
    endforeach()
endfunction()

# add_program(NAME MAIN USES target...)
function(add_program name main)
    cmake_parse_arguments(program "" "" USES ${ARGN})
    file(GLOB found CONFIGURE_DEPENDS ${main})
    if(found)
        add_executable(${name} ${main})
        target_link_libraries(${name} PRIVATE ${program_USES})
    endif()
endfunction()
