# The tests, the programs that they start, and the benchmarks.

# Fixtures and test servers, shared by all tests. Compiled without optimisation, because tests spend most of their time
# in the client.
file(GLOB_RECURSE supportSources CONFIGURE_DEPENDS tests/support/*.cpp)
batch_sources(supportSources 12)
add_library(support OBJECT ${supportSources})
target_link_libraries(support PUBLIC client GTest::gmock)
target_compile_options(support PRIVATE -O0)
precompile_headers(support <gmock/gmock.h>)

# The simulated player, which measures the balance of the game.
add_library(player OBJECT bench/player/Barracks.cpp bench/player/SimulatedPlayer.cpp)
target_link_libraries(player PUBLIC support)
add_executable(muster-player EXCLUDE_FROM_ALL bench/player/main.cpp)
target_link_libraries(muster-player PRIVATE client support player)
add_dependencies(muster-player data)

set(MUSTER_TESTS "" CACHE STRING "Build only the tests in these folders, such as \"battle|game\"")
file(GLOB_RECURSE testSources CONFIGURE_DEPENDS tests/*Test.cpp)
list(FILTER testSources EXCLUDE REGEX "/tests/support/")
list(FILTER testSources INCLUDE REGEX "/tests/(${MUSTER_TESTS})")
batch_sources(testSources 8)
include_dbus(app/reminders ${testSources})
add_executable(muster-tests ${testSources} tests/programs/TestsMain.cpp)
target_link_libraries(muster-tests PRIVATE client packer player support)
target_compile_options(muster-tests PRIVATE -O0)
target_precompile_headers(muster-tests REUSE_FROM support)
add_dependencies(muster-tests muster)

# Adds a program beside the game, built from the client, the fixtures and tests/programs/`main`.
function(add_test_program name main)
    add_executable(${name} tests/programs/${main})
    target_link_libraries(${name} PRIVATE client support)
    target_compile_options(${name} PRIVATE -O0)
    target_precompile_headers(${name} REUSE_FROM support)
    add_dependencies(muster-tests ${name})
endfunction()

add_test_program(muster-battle BattleMain.cpp)
add_test_program(muster-chat ChatMain.cpp)
add_test_program(muster-game-server GameServerMain.cpp)
add_test_program(muster-services ServicesMain.cpp)
add_test_program(muster-udp UdpMain.cpp)

# Replaces the native service library in tests. In a separate folder, so that the game does not load it.
add_library(zorvpay MODULE tests/programs/ServiceLibraryDouble.cpp)
target_link_libraries(zorvpay PRIVATE Threads::Threads)
set_target_properties(zorvpay PROPERTIES LINK_OPTIONS "" LIBRARY_OUTPUT_DIRECTORY doubles)
add_dependencies(muster-tests zorvpay)

enable_testing()
include(GoogleTest)
# These tests run the real program and its servers. They count as two tests, so that both processes have a core.
# Otherwise a server can answer too late for the program's time-out of three seconds.
set(withServers "JourneyTest.*:OfflineJourneyTest.*:ContentFaultsTest.*")
gtest_discover_tests(muster-tests DISCOVERY_MODE PRE_TEST DISCOVERY_TIMEOUT 60 NO_PRETTY_VALUES
    TEST_FILTER "${withServers}" PROPERTIES PROCESSORS 2)
gtest_discover_tests(muster-tests DISCOVERY_MODE PRE_TEST DISCOVERY_TIMEOUT 60 NO_PRETTY_VALUES
    TEST_FILTER "-${withServers}")
add_test(NAME Balance.TablesAndLevelsAreUpToDate
    COMMAND Python3::Interpreter ${CMAKE_SOURCE_DIR}/art/tables.py --check)
add_test(NAME Rooms.IncludeOnlyRoomsAboveThem COMMAND Python3::Interpreter ${CMAKE_SOURCE_DIR}/tests/rooms.py)
add_test(NAME Texts.HaveAllKeysOfTheCode COMMAND Python3::Interpreter ${CMAKE_SOURCE_DIR}/tests/texts.py)

file(GLOB_RECURSE benchSources CONFIGURE_DEPENDS bench/*.cpp)
list(FILTER benchSources EXCLUDE REGEX "/bench/(game|map|player|rendering)/")
batch_sources(benchSources 8)
add_executable(muster-bench EXCLUDE_FROM_ALL ${benchSources})
target_link_libraries(muster-bench PRIVATE client support benchmark::benchmark_main)
add_dependencies(muster-bench muster zorvfoundation)

# These are separate programs, because a process can start only one game, one map or one scene.
foreach(subject Game Map Rendering)
    string(TOLOWER ${subject} folder)
    add_executable(muster-${folder}-bench EXCLUDE_FROM_ALL bench/${folder}/${subject}Bench.cpp)
    target_link_libraries(muster-${folder}-bench PRIVATE client support benchmark::benchmark_main)
    add_dependencies(muster-${folder}-bench data)
endforeach()
