# What `cmake --install` lays on a machine, and `cpack -G DEB` into a package: the client, without what tests it.
include(GNUInstallDirs)

install(TARGETS lumora)
install(DIRECTORY ${LUMORA_PACKAGE}/res DESTINATION ${CMAKE_INSTALL_DATADIR}/lumora)  # the client looks there
install(FILES art/desktop/lumora.desktop DESTINATION ${CMAKE_INSTALL_DATADIR}/applications)
install(FILES ${LUMORA_PACKAGE}/res/icon.png DESTINATION ${CMAKE_INSTALL_DATADIR}/icons/hicolor/256x256/apps
        RENAME lumora.png)
foreach(part fonts-noto-cjk nlohmann-json3-dev)  # cut, and compiled in: every copy carries their notices
    install(FILES /usr/share/doc/${part}/copyright DESTINATION ${CMAKE_INSTALL_DOCDIR}/${part})
endforeach()

set(version_owner src/core/app/launch_tools.h)
set_property(DIRECTORY APPEND PROPERTY CMAKE_CONFIGURE_DEPENDS ${version_owner})
file(STRINGS ${version_owner} g_version REGEX " g_version = ")
string(REGEX REPLACE ".*\"(.*)\".*" "\\1" CPACK_PACKAGE_VERSION "${g_version}")
set(CPACK_PACKAGE_DESCRIPTION_SUMMARY "Client of a regional card and mahjong hall")
set(CPACK_PACKAGE_CONTACT Lumora)
set(CPACK_PRE_BUILD_SCRIPTS ${CMAKE_SOURCE_DIR}/cmake/open_folders.cmake)
set(CPACK_DEBIAN_FILE_NAME DEB-DEFAULT)
set(CPACK_DEBIAN_PACKAGE_SECTION games)
set(CPACK_DEBIAN_PACKAGE_SHLIBDEPS ON)
set(CPACK_DEBIAN_PACKAGE_DEPENDS "libegl1, libgl1-mesa-dri, ca-certificates")  # opened while it runs
include(CPack)
