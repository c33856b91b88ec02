# add_content(TARGET COMMAND SOURCE OUTPUT)
#
# The compiler itself finds out what has changed, so these targets always run it. All others draw on the game's content.
add_custom_target(content ALL)
function(add_content target command source output)
    if(NOT target STREQUAL game_content)
        set(base --base ${CMAKE_BINARY_DIR}/content)
    endif()
    add_custom_target(${target} COMMAND content-builder ${command} ${source} ${output} ${base}
        WORKING_DIRECTORY ${CMAKE_SOURCE_DIR} COMMENT "Compiling ${source}" VERBATIM)
    add_dependencies(${target} content-builder)
    if(base)
        add_dependencies(${target} game_content)
    endif()
    add_dependencies(content ${target})
endfunction()

add_content(game_content build content ${CMAKE_BINARY_DIR}/content)
add_content(test_content build tests/content ${CMAKE_BINARY_DIR}/test_content)
if(TESTER_TOOLS)
    set(tool_pack ${CMAKE_BINARY_DIR}/tool_content)
    set(tool_check --testers ${tool_pack})
    add_content(tool_content build tool_content ${tool_pack})
endif()

# Each folder NAME.bundle among the sources becomes an archive for downloading, where the stand-in server finds it.
file(GLOB_RECURSE bundle_sources CONFIGURE_DEPENDS LIST_DIRECTORIES true RELATIVE ${CMAKE_SOURCE_DIR} content/*.bundle)
list(FILTER bundle_sources INCLUDE REGEX "\\.bundle$")
foreach(source IN LISTS bundle_sources)
    cmake_path(GET source FILENAME name)
    set(archive ${CMAKE_BINARY_DIR}/bundles/android/${name})
    list(APPEND bundles ${archive})
    add_content(${name} bundle ${source} ${archive})
endforeach()

add_custom_target(check_content
    COMMAND tessaloon-content check ${CMAKE_BINARY_DIR}/content ${bundles} ${tool_check} --code src --sources content
        --galleries ${CMAKE_BINARY_DIR}/test_content
    WORKING_DIRECTORY ${CMAKE_SOURCE_DIR} COMMENT "Checking content" VERBATIM)
add_dependencies(check_content content tessaloon-content)
