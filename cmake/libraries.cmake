find_package(PkgConfig REQUIRED)
find_package(Threads REQUIRED)
find_package(fmt REQUIRED)
find_package(spdlog REQUIRED)

pkg_check_modules(engine_packages REQUIRED IMPORTED_TARGET
    sdl2 egl glesv2 bullet openal vorbisfile freetype2 raqm icu-uc icu-i18n stb zlib libcurl libenet harfbuzz)
add_library(engine_libraries INTERFACE)
target_link_libraries(engine_libraries INTERFACE
    PkgConfig::engine_packages fmt::fmt spdlog::spdlog tinygltf Threads::Threads)
target_compile_definitions(engine_libraries INTERFACE GLM_FORCE_CTOR_INIT)

pkg_check_modules(pipeline_packages REQUIRED IMPORTED_TARGET yaml-cpp librsvg-2.0 vorbisenc vorbis ogg)
add_library(pipeline_libraries INTERFACE)
target_link_libraries(pipeline_libraries INTERFACE PkgConfig::pipeline_packages)

pkg_check_modules(standin_packages REQUIRED IMPORTED_TARGET cpp-httplib sqlite3)
add_library(standin_libraries INTERFACE)
target_link_libraries(standin_libraries INTERFACE SQLiteCpp PkgConfig::standin_packages)

pkg_check_modules(test_packages REQUIRED IMPORTED_TARGET gmock gtest openssl)
pkg_check_modules(bench_packages REQUIRED IMPORTED_TARGET benchmark)

add_link_options(LINKER:--as-needed)
