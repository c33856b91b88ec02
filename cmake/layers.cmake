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
        string(REPLACE "/" "." target "${folder}.objects")
        if(NOT TARGET ${target})
            add_library(${target} OBJECT EXCLUDE_FROM_ALL)
            set_target_properties(${target} PROPERTIES UNITY_BUILD ON OPTIMIZE_DEPENDENCIES ON)
            target_link_libraries(${target} PRIVATE ${layer_USES})
            if(root MATCHES "^tests/")
                target_compile_options(${target} PRIVATE -O0)  # Optimising a test takes longer than it saves.
            endif()
            target_sources(${name} INTERFACE $<$<STREQUAL:$<TARGET_PROPERTY:TYPE>,EXECUTABLE>:$<TARGET_OBJECTS:${target}>>)
        endif()
        target_sources(${target} PRIVATE ${source})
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
