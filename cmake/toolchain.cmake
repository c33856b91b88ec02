set(CMAKE_CXX_STANDARD 20)
set(CMAKE_CXX_STANDARD_REQUIRED ON)
set(CMAKE_CXX_EXTENSIONS OFF)
set(CMAKE_RUNTIME_OUTPUT_DIRECTORY ${CMAKE_BINARY_DIR}/bin)

add_compile_options(
    -Wall -Wextra -Werror
    -Wno-missing-field-initializers  # Records are built from the few members that matter.
    -Wno-missing-designated-field-initializers
    -Wno-invalid-offsetof            # Descriptions take offsets in classes with virtual functions.
    -Wno-deprecated-declarations     # libstdc++ 12 trips over its own std::stable_sort.
    -ffp-contract=off                # Race results depend on the order of single-precision operations.
    -ffile-prefix-map=${CMAKE_SOURCE_DIR}/=)
add_link_options(-fuse-ld=lld-19)
if(CMAKE_CXX_FLAGS MATCHES NDEBUG)
    # A quarter less program to keep in memory: without what nothing reaches, and what is there twice.
    add_link_options(LINKER:--gc-sections,--icf=safe,-z,pack-relative-relocs)
endif()
include_directories(${CMAKE_SOURCE_DIR}/src ${CMAKE_SOURCE_DIR})

# With paths made relative, every checkout on a machine shares one cache.
find_program(CCACHE ccache)
if(CCACHE)
    set(CMAKE_CXX_COMPILER_LAUNCHER env CCACHE_BASEDIR=${CMAKE_SOURCE_DIR} CCACHE_NOHASHDIR=1 ${CCACHE})
endif()
