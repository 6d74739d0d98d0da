# What a room of the house is: a static library that sees its own headers and those of the rooms
# it uses, and no others.

file(WRITE ${CMAKE_BINARY_DIR}/empty.cpp.new "namespace { [[maybe_unused]] int empty; }\n")
file(COPY_FILE ${CMAKE_BINARY_DIR}/empty.cpp.new ${CMAKE_BINARY_DIR}/empty.cpp ONLY_IF_DIFFERENT)

# precompile(TARGET <header>...). No two precompiled headers have the same bytes, so the compiler
# cache is told to go by the list: otherwise two checkouts could share nothing.
function(precompile TARGET)
  target_precompile_headers(${TARGET} PRIVATE ${ARGN})
  string(MD5 sum "${ARGN}")
  file(CONFIGURE OUTPUT CMakeFiles/${TARGET}.dir/cmake_pch.hxx.gch.sum CONTENT ${sum})
endfunction()

# One precompiled header of standard headers for everything.
add_library(standard_headers STATIC ${CMAKE_BINARY_DIR}/empty.cpp)
precompile(standard_headers
  <algorithm> <array> <cmath> <cstdint> <cstdio> <cstdlib> <cstring> <functional> <limits> <list>
  <map> <memory> <optional> <set> <string> <string_view> <unordered_map> <utility> <vector>)

function(share_standard_headers TARGET)
  target_precompile_headers(${TARGET} REUSE_FROM standard_headers)
endfunction()

# sources(TARGET FILE...): the files of one folder are compiled together, in units of a dozen at
# most. That reads each header once for all of them, and one edited file still costs seconds. The
# price: file-local names must differ within a folder.
set(FILES_IN_A_UNIT 12)
function(sources TARGET)
  target_sources(${TARGET} PRIVATE ${ARGN})
  if(KIND STREQUAL "editor")
    set_property(GLOBAL APPEND PROPERTY ROOMS ${TARGET})
    return()
  endif()
  set_target_properties(${TARGET} PROPERTIES UNITY_BUILD ON UNITY_BUILD_MODE GROUP)
  foreach(file ${ARGN})
    file(RELATIVE_PATH folder ${CMAKE_SOURCE_DIR} ${file})
    get_filename_component(folder ${folder} DIRECTORY)
    string(MAKE_C_IDENTIFIER "${folder}" folder)
    math(EXPR unit "(0${seen_${folder}}) / ${FILES_IN_A_UNIT}")
    math(EXPR seen_${folder} "0${seen_${folder}} + 1")
    set_source_files_properties(${file} PROPERTIES UNITY_GROUP ${folder}_${unit})
  endforeach()
endfunction()

function(files_below RESULT)
  set(all "")
  foreach(folder ${ARGN})
    file(GLOB_RECURSE found CONFIGURE_DEPENDS ${CMAKE_SOURCE_DIR}/${folder}/*.cpp)
    list(APPEND all ${found})
  endforeach()
  set(${RESULT} ${all} PARENT_SCOPE)
endfunction()

# room(NAME FOLDER... [USES room...] [LIBS installed library...] [SHARED_LIBS installed library...])
# LIBS are known to this room alone, SHARED_LIBS also to the rooms that use it.
function(room NAME)
  cmake_parse_arguments(ARG "" "" "USES;LIBS;SHARED_LIBS" ${ARGN})
  foreach(folder ${ARG_UNPARSED_ARGUMENTS})
    # The room's headers, seen through a folder that holds nothing else. What lies in Classes/ is
    # included without that prefix.
    set(view ${CMAKE_BINARY_DIR}/rooms/${NAME}/${folder})
    if(NOT IS_SYMLINK ${view})
      get_filename_component(above ${view} DIRECTORY)
      file(MAKE_DIRECTORY ${above})
      file(CREATE_LINK ${CMAKE_SOURCE_DIR}/${folder} ${view} SYMBOLIC)
    endif()
  endforeach()
  files_below(found ${ARG_UNPARSED_ARGUMENTS})
  add_library(${NAME} STATIC EXCLUDE_FROM_ALL ${CMAKE_BINARY_DIR}/empty.cpp)
  sources(${NAME} ${found})
  if(ARG_UNPARSED_ARGUMENTS MATCHES "^Classes/")
    target_include_directories(${NAME} PUBLIC ${CMAKE_BINARY_DIR}/rooms/${NAME}/Classes)
  else()
    target_include_directories(${NAME} PUBLIC ${CMAKE_BINARY_DIR}/rooms/${NAME})
  endif()
  target_link_libraries(${NAME} PUBLIC ${ARG_USES} ${ARG_SHARED_LIBS} PRIVATE ${ARG_LIBS})
  share_standard_headers(${NAME})
endfunction()

# game(NAME [USES room...] [CONTENT room...]): the room Classes/NAME, which holds the
# game's entry, and its pilot in pilots/NAME. CONTENT names further rooms of content/ that it reads.
set(GAMES "")
set(OTHER_GAMES "")  # which ONLY leaves out
set(GAMES_CONTENT "")
function(game NAME)
  cmake_parse_arguments(ARG "" "" "USES;CONTENT;FOLDER" ${ARGN})
  if(NOT ARG_FOLDER)
    set(ARG_FOLDER Classes/${NAME})
  endif()
  room(${NAME} ${ARG_FOLDER} USES components game_list ${ARG_USES})
  room(${NAME}_pilot pilots/${NAME} USES pilot ${NAME})
  if(NAME IN_LIST ONLY OR NOT ONLY)
    set(GAMES ${GAMES} ${NAME} PARENT_SCOPE)
    set(GAMES_CONTENT ${GAMES_CONTENT} ${NAME} ${ARG_CONTENT} PARENT_SCOPE)
  else()
    set(OTHER_GAMES ${OTHER_GAMES} ${NAME} ${NAME}_pilot PARENT_SCOPE)
  endif()
endfunction()

# link_whole(TARGET room...): entries, pilots and event ids put themselves on their lists before
# main(), so they have to be there although nothing names them.
function(link_whole TARGET)
  set(archives "")
  foreach(room ${ARGN})
    string(APPEND archives " \"$<TARGET_FILE:${room}>\"")
  endforeach()
  target_link_options(${TARGET} PRIVATE "SHELL:-Wl,--whole-archive${archives} -Wl,--no-whole-archive")
  target_link_libraries(${TARGET} PRIVATE ${ARGN})
endfunction()

# games_library(NAME): the shared library with the engine, the framework and all games.
function(games_library NAME)
  add_library(${NAME} SHARED ${CMAKE_BINARY_DIR}/empty.cpp)
  target_include_directories(${NAME} PUBLIC ${CMAKE_SOURCE_DIR} ${CMAKE_SOURCE_DIR}/Classes)
  link_whole(${NAME} engine_app engine_services muvex components game_list ${GAMES})
  share_standard_headers(${NAME})
endfunction()

# program(NAME FOLDER [USES ...] [LIBS ...]): one program from all files of a folder.
function(program NAME FOLDER)
  cmake_parse_arguments(ARG "" "" "USES;LIBS" ${ARGN})
  file(GLOB found CONFIGURE_DEPENDS ${CMAKE_SOURCE_DIR}/${FOLDER}/*.cpp)
  add_executable(${NAME} ${found})
  target_include_directories(${NAME} PRIVATE ${CMAKE_SOURCE_DIR} ${CMAKE_SOURCE_DIR}/Classes)
  target_link_libraries(${NAME} PRIVATE ${ARG_USES} ${ARG_LIBS})
  share_standard_headers(${NAME})
endfunction()

# room_programs(FOLDER USES ...): a program from each file of a folder, named after it.
function(room_programs FOLDER)
  cmake_parse_arguments(ARG "" "" "USES;LIBS" ${ARGN})
  file(GLOB found CONFIGURE_DEPENDS ${CMAKE_SOURCE_DIR}/${FOLDER}/*.cpp)
  foreach(file ${found})
    get_filename_component(name ${file} NAME_WE)
    add_executable(${name} ${file})
    target_include_directories(${name} PRIVATE ${CMAKE_SOURCE_DIR} ${CMAKE_SOURCE_DIR}/Classes)
    target_link_libraries(${name} PRIVATE ${ARG_USES} ${ARG_LIBS})
    share_standard_headers(${name})
  endforeach()
endfunction()
