# What a room of the house is: a static library that sees its own headers and those of the rooms
# it uses, and no others.

file(WRITE ${CMAKE_BINARY_DIR}/empty.cpp.new "namespace { [[maybe_unused]] int empty; }\n")
file(COPY_FILE ${CMAKE_BINARY_DIR}/empty.cpp.new ${CMAKE_BINARY_DIR}/empty.cpp ONLY_IF_DIFFERENT)

# One precompiled header of standard headers for everything.
add_library(standard_headers STATIC ${CMAKE_BINARY_DIR}/empty.cpp)
target_precompile_headers(standard_headers PRIVATE
  <algorithm> <array> <cmath> <cstdint> <cstdio> <cstdlib> <cstring> <functional> <limits> <list>
  <map> <memory> <optional> <set> <string> <string_view> <unordered_map> <utility> <vector>)

function(share_standard_headers TARGET)
  target_precompile_headers(${TARGET} REUSE_FROM standard_headers)
endfunction()

# room(NAME FOLDER... [USES room...] [LIBS installed library...] [SHARED_LIBS installed library...])
# LIBS are known to this room alone, SHARED_LIBS also to the rooms that use it.
function(room NAME)
  cmake_parse_arguments(ARG "" "" "USES;LIBS;SHARED_LIBS" ${ARGN})
  set(sources ${CMAKE_BINARY_DIR}/empty.cpp)
  foreach(folder ${ARG_UNPARSED_ARGUMENTS})
    file(GLOB_RECURSE found CONFIGURE_DEPENDS ${CMAKE_SOURCE_DIR}/${folder}/*.cpp)
    list(APPEND sources ${found})
    # The room's headers, seen through a folder that holds nothing else. What lies in Classes/ is
    # included without that prefix.
    set(view ${CMAKE_BINARY_DIR}/rooms/${NAME}/${folder})
    if(NOT IS_SYMLINK ${view} AND EXISTS ${CMAKE_SOURCE_DIR}/${folder})
      get_filename_component(above ${view} DIRECTORY)
      file(MAKE_DIRECTORY ${above})
      file(CREATE_LINK ${CMAKE_SOURCE_DIR}/${folder} ${view} SYMBOLIC)
    endif()
  endforeach()
  add_library(${NAME} STATIC ${sources})
  if(ARG_UNPARSED_ARGUMENTS MATCHES "^Classes/")
    target_include_directories(${NAME} PUBLIC ${CMAKE_BINARY_DIR}/rooms/${NAME}/Classes)
  else()
    target_include_directories(${NAME} PUBLIC ${CMAKE_BINARY_DIR}/rooms/${NAME})
  endif()
  target_link_libraries(${NAME} PUBLIC ${ARG_USES} ${ARG_SHARED_LIBS} PRIVATE ${ARG_LIBS})
  share_standard_headers(${NAME})
endfunction()

# games_library(NAME FOLDER room...): the shared library with every room whole, so that event ids
# and other things registered before main() are there even if nothing names them. Rooms in UNFINISHED
# stay out: they name things that nobody has built yet.
function(games_library NAME FOLDER)
  file(GLOB_RECURSE found CONFIGURE_DEPENDS ${CMAKE_SOURCE_DIR}/${FOLDER}/*.cpp)
  add_library(${NAME} SHARED ${CMAKE_BINARY_DIR}/empty.cpp ${found})
  target_include_directories(${NAME} PUBLIC ${CMAKE_SOURCE_DIR} ${CMAKE_SOURCE_DIR}/Classes)
  set(whole "")
  get_property(rooms DIRECTORY PROPERTY BUILDSYSTEM_TARGETS)
  foreach(room ${rooms})
    if(EXISTS ${CMAKE_BINARY_DIR}/rooms/${room} AND NOT room IN_LIST UNFINISHED)
      string(APPEND whole " $<TARGET_FILE:${room}>")
    endif()
  endforeach()
  target_link_options(${NAME} PRIVATE "SHELL:-Wl,--whole-archive${whole} -Wl,--no-whole-archive")
  target_link_libraries(${NAME} PRIVATE ${ARGN})
  share_standard_headers(${NAME})
endfunction()

# program(NAME FOLDER [USES ...] [LIBS ...]): one program from all files of a folder.
function(program NAME FOLDER)
  cmake_parse_arguments(ARG "" "" "USES;LIBS" ${ARGN})
  file(GLOB_RECURSE found CONFIGURE_DEPENDS ${CMAKE_SOURCE_DIR}/${FOLDER}/*.cpp)
  if(NOT found)
    return()
  endif()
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
