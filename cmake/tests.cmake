include(GoogleTest)

add_layer(test_support tests/support USES pipeline PkgConfig::test_packages EXCEPT tests/support/game)
add_layer(game_test_support tests/support/game USES test_support design_pipeline)
add_layer(driver tests/driver USES app gallery standin test_support EXCEPT tests/driver/program)
add_program(tessaloon-drive tests/driver/program/main.cpp USES driver)

# One test program a layer: tests_NAME, from everything under tests/NAME. Tests run in the repository's root.
function(add_tests name)
    file(GLOB_RECURSE sources CONFIGURE_DEPENDS tests/${name}/*.cpp)
    if(sources)
        add_layer(${name}_tests tests/${name} USES test_support ${ARGN})
        add_program(tests_${name} tests/main.cpp USES ${name}_tests)
        gtest_discover_tests(tests_${name} DISCOVERY_MODE PRE_TEST DISCOVERY_TIMEOUT 60 NO_PRETTY_VALUES
            TEST_PREFIX ${name}. WORKING_DIRECTORY ${CMAKE_SOURCE_DIR})
    endif()
endfunction()

add_tests(engine engine)
add_tests(pipeline pipeline)
add_tests(common common)
add_tests(data data game_test_support)
add_tests(services services game_test_support)
add_tests(standin standin services game_test_support)
add_dependencies(tests_standin tessaloon)
add_tests(net net standin game_test_support)
add_tests(ui gallery game_test_support)
# The templates of garage cars have components of the menu.
add_tests(race menu game_test_support)
add_tests(multiplayer multiplayer game_test_support)
add_tests(menu menu game_test_support)
add_tests(journeys driver standin game_test_support)
add_dependencies(tests_journeys tessaloon-drive tessaloon-server)

# Only `./dev fuzz` builds the fuzzer, with the flags of its own preset.
if(FUZZ)
    add_program(wire_fuzzer tests/fuzz/wire_fuzzer.cpp USES data)
    target_link_options(wire_fuzzer PRIVATE -fsanitize=fuzzer)
endif()

# One benchmark program a layer: bench_NAME, from everything under bench/NAME. Only `./dev bench` builds them.
add_custom_target(benchmarks)
function(add_benchmarks name)
    file(GLOB_RECURSE sources CONFIGURE_DEPENDS bench/${name}/*.cpp)
    if(sources)
        add_layer(${name}_benchmarks bench/${name} USES test_support PkgConfig::bench_packages ${ARGN})
        add_program(bench_${name} bench/main.cpp USES ${name}_benchmarks)
        set_target_properties(bench_${name} PROPERTIES EXCLUDE_FROM_ALL ON)
        add_dependencies(benchmarks bench_${name})
    endif()
endfunction()

add_benchmarks(engine engine)
add_benchmarks(common common)
add_benchmarks(data data)
add_benchmarks(ui gallery game_test_support)
add_benchmarks(menu menu gallery game_test_support)
add_benchmarks(race driver)
add_dependencies(bench_race tessaloon-drive tessaloon-server)
