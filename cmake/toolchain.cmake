# One set of options for all targets, so that they can share the precompiled header.
set(CMAKE_CXX_STANDARD 20)
set(CMAKE_CXX_STANDARD_REQUIRED ON)
set(CMAKE_CXX_EXTENSIONS OFF)
set(CMAKE_EXPORT_COMPILE_COMMANDS ON)

if(NOT CMAKE_BUILD_TYPE)
    set(CMAKE_BUILD_TYPE Release CACHE STRING "" FORCE)
endif()

option(LUMORA_SANITIZE "Build for the tests: with sanitizers and the library's assertions" OFF)

# GCC 12 sees overflows in "text" + std::to_string(n) that are not there.
add_compile_options(-Wall -Wextra -Wno-missing-field-initializers -Wno-stringop-overflow -Wno-restrict
    -Wno-array-bounds -fno-omit-frame-pointer)
if(LUMORA_SANITIZE)
    # No warning passes. Later compilers have added some, a few of them false: these only show.
    add_compile_options($<$<VERSION_LESS:${CMAKE_CXX_COMPILER_VERSION},13>:-Werror>)
    add_compile_options(-fsanitize=address,undefined -fno-sanitize-recover=undefined -g1 -O1)
    add_compile_definitions(_GLIBCXX_ASSERTIONS)
    # At a fixed address, since relocating the sanitizers' tables takes each test half a second.
    add_link_options(-fsanitize=address,undefined -no-pie)
else()
    # As Debian builds its own programs: this one reads what servers and other players send.
    string(APPEND CMAKE_CXX_FLAGS_RELEASE " -fstack-protector-strong -D_FORTIFY_SOURCE=2")
endif()

find_program(CCACHE ccache)
if(CCACHE)
    # The header's own time stamps do not matter to the objects that use it.
    set(CMAKE_CXX_COMPILER_LAUNCHER
        ${CMAKE_COMMAND} -E env CCACHE_SLOPPINESS=pch_defines,time_macros,include_file_mtime,include_file_ctime
        CCACHE_BASEDIR=${CMAKE_SOURCE_DIR} CCACHE_NOHASHDIR=1 ${CCACHE})
endif()

find_program(FAST_LINKER NAMES ld.mold mold)
if(FAST_LINKER)
    add_link_options(-fuse-ld=mold)
endif()

find_package(Threads REQUIRED)
find_package(PkgConfig REQUIRED)
find_package(OpenSSL REQUIRED)
find_package(CURL REQUIRED)
find_package(ZLIB REQUIRED)
find_package(Protobuf REQUIRED)
find_package(nlohmann_json REQUIRED)
pkg_check_modules(SDL REQUIRED IMPORTED_TARGET sdl2 SDL2_mixer)
pkg_check_modules(PICTURES REQUIRED IMPORTED_TARGET libpng libjpeg)
pkg_check_modules(TYPE REQUIRED IMPORTED_TARGET freetype2 harfbuzz)
pkg_check_modules(GLES REQUIRED IMPORTED_TARGET glesv2)
pkg_check_modules(QRENCODE REQUIRED IMPORTED_TARGET libqrencode)
pkg_check_modules(ZIP REQUIRED IMPORTED_TARGET libzip)
