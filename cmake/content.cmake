# Each folder NAME.bundle among the sources becomes an archive for downloading, where the stand-in server finds it.
file(GLOB_RECURSE bundle_sources CONFIGURE_DEPENDS LIST_DIRECTORIES true RELATIVE ${CMAKE_SOURCE_DIR} content/*.bundle)
list(FILTER bundle_sources INCLUDE REGEX "\\.bundle$")
foreach(source IN LISTS bundle_sources)
    cmake_path(GET source FILENAME name)
    set(archive ${CMAKE_BINARY_DIR}/bundles/android/${name})
    list(APPEND bundles ${archive})
    list(APPEND bundle_commands COMMAND content-builder bundle ${source} ${archive} --base ${CMAKE_BINARY_DIR}/content)
endforeach()

if(TESTER_TOOLS)
    set(tool_pack ${CMAKE_BINARY_DIR}/tool_content)
    set(tool_check --testers ${tool_pack})
    set(tool_command COMMAND content-builder build tool_content ${tool_pack} --base ${CMAKE_BINARY_DIR}/content)
endif()

# The compiler itself finds out what has changed, so these targets always run it.
add_custom_target(content ALL
    COMMAND content-builder build content ${CMAKE_BINARY_DIR}/content
    ${bundle_commands}
    COMMAND content-builder build tests/content ${CMAKE_BINARY_DIR}/test_content --base ${CMAKE_BINARY_DIR}/content
    ${tool_command}
    WORKING_DIRECTORY ${CMAKE_SOURCE_DIR} COMMENT "Compiling content" VERBATIM)
add_dependencies(content content-builder)

add_custom_target(check_content
    COMMAND tessaloon-content check ${CMAKE_BINARY_DIR}/content ${bundles} ${tool_check} --code src
        --galleries ${CMAKE_BINARY_DIR}/test_content
    WORKING_DIRECTORY ${CMAKE_SOURCE_DIR} COMMENT "Checking content" VERBATIM)
add_dependencies(check_content content tessaloon-content)
