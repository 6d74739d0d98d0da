# The installed libraries, under short names. Each is used in one folder only; Box2D and the JSON
# library are everyday tools of the games and exempt.
find_package(PkgConfig REQUIRED)

function(installed NAME)
  pkg_check_modules(${NAME}_found REQUIRED IMPORTED_TARGET ${ARGN})
  # No macros from outside: they would keep the precompiled header from being used.
  set_property(TARGET PkgConfig::${NAME}_found PROPERTY INTERFACE_COMPILE_OPTIONS "")
  add_library(${NAME} ALIAS PkgConfig::${NAME}_found)
endfunction()

installed(png libpng)
installed(pugixml pugixml)
installed(sqlite sqlite3)
installed(sndfile sndfile)
installed(openal openal)
installed(curl libcurl)
installed(gles glesv2)
installed(freetype freetype2)
installed(harfbuzz harfbuzz)
installed(sdl sdl2)

find_package(box2d REQUIRED)
add_library(rapidjson INTERFACE)
find_package(GTest REQUIRED)
