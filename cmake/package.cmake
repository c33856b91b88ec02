# The package for players, with the server that the game starts when no other is set. Both find their content beside the
# folder of their program, also through a link.
set(folder lib/tessaloon)
install(TARGETS tessaloon tessaloon-server DESTINATION ${folder}/bin)
install(CODE "
    file(STRINGS \"${CMAKE_BINARY_DIR}/content/packs.txt\" files)
    list(APPEND files packs.txt)
    list(TRANSFORM files PREPEND \"${CMAKE_BINARY_DIR}/content/\")
    file(INSTALL \${files} DESTINATION \"\${CMAKE_INSTALL_PREFIX}/${folder}/content\"
        PERMISSIONS OWNER_READ OWNER_WRITE GROUP_READ WORLD_READ)
    file(MAKE_DIRECTORY \"\$ENV{DESTDIR}\${CMAKE_INSTALL_PREFIX}/games\")
    file(CREATE_LINK ../${folder}/bin/tessaloon \"\$ENV{DESTDIR}\${CMAKE_INSTALL_PREFIX}/games/tessaloon\" SYMBOLIC)
    execute_process(COMMAND ${CMAKE_SOURCE_DIR}/packaging/notices.sh OUTPUT_FILE ${CMAKE_BINARY_DIR}/copyright
        COMMAND_ERROR_IS_FATAL ANY)")
install(DIRECTORY ${CMAKE_BINARY_DIR}/bundles DESTINATION ${folder})
install(FILES ${CMAKE_BINARY_DIR}/copyright DESTINATION share/doc/tessaloon)
install(FILES packaging/tessaloon.desktop DESTINATION share/applications)
install(FILES content/theme/tessaloon.svg DESTINATION share/icons/hicolor/scalable/apps)

# The version that the game shows.
file(STRINGS src/data/device/config.h version REGEX "GameVersion =")
string(REGEX MATCH "[0-9][0-9.]*" CPACK_PACKAGE_VERSION "${version}")
set(CPACK_GENERATOR DEB)
set(CPACK_DEBIAN_PACKAGE_EPOCH 1)  # The first packages were numbered 1.0.0, and would count as newer.
set(CPACK_PACKAGE_CONTACT "The Tessaloon developers")
set(CPACK_PACKAGE_DESCRIPTION_SUMMARY "car combat-racing game")
set(CPACK_PACKAGE_DESCRIPTION "Race on six circuits with rockets, mines, shields and nitro, and win, tune and paint your cars.")
set(CPACK_PACKAGING_INSTALL_PREFIX /usr)
set(CPACK_STRIP_FILES ON)
set(CPACK_DEBIAN_FILE_NAME tessaloon_${CPACK_PACKAGE_VERSION}.deb)  # apt passes over a name with the epoch's colon.
set(CPACK_DEBIAN_PACKAGE_SECTION games)
set(CPACK_DEBIAN_PACKAGE_SHLIBDEPS ON)
set(CPACK_DEBIAN_PACKAGE_DEPENDS libgl1)  # SDL loads it by name. It brings the drivers.
set(CPACK_DEBIAN_PACKAGE_RECOMMENDS xdg-utils)  # SDL opens links with it, such as the one to the support.
include(CPack)
