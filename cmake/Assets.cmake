# The files that the games read, made from the text sources in content/. Both kinds of build share
# them; the tool makes only what has changed.
set(ASSETS ${CMAKE_SOURCE_DIR}/build/assets)
if(ONLY)
  list(JOIN GAMES_CONTENT , rooms)
  set(some --rooms ${rooms},tests)
endif()
if(EXISTS ${CMAKE_SOURCE_DIR}/tools/content/build-content)
  add_custom_target(assets ALL
    COMMAND ${CMAKE_SOURCE_DIR}/tools/content/build-content ${ASSETS} ${some}
    COMMENT "Content" USES_TERMINAL VERBATIM)
endif()
