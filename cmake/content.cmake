# The compiler itself finds out what has changed, so these targets always run it.
add_custom_target(content ALL
    COMMAND tessaloon-content build content ${CMAKE_BINARY_DIR}/content
    COMMAND tessaloon-content build tests/content ${CMAKE_BINARY_DIR}/test_content --base ${CMAKE_BINARY_DIR}/content
    WORKING_DIRECTORY ${CMAKE_SOURCE_DIR} COMMENT "Compiling content" VERBATIM)
add_dependencies(content tessaloon-content)

add_custom_target(check_content
    COMMAND tessaloon-content check ${CMAKE_BINARY_DIR}/content ${CMAKE_BINARY_DIR}/test_content
    WORKING_DIRECTORY ${CMAKE_SOURCE_DIR} COMMENT "Checking content" VERBATIM)
add_dependencies(check_content content)
