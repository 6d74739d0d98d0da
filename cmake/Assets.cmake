# Which rooms of content/ the games of this build read; empty: all. build.sh makes their files beside the code.
set(rooms "")
if(ONLY)
  list(JOIN GAMES_CONTENT , rooms)
  set(rooms ${rooms},tests)
endif()
file(WRITE ${CMAKE_BINARY_DIR}/content-rooms "${rooms}")
