# unite(TARGET) has sources of a folder compiled as one, which takes a third of the time, until somebody edits one of
# them. From then on they are compiled one by one, so that the next edit is quick. Their helpers need names of their own.
set(BEGUN ${CMAKE_BINARY_DIR}/begun)
if(NOT EXISTS ${BEGUN})
  file(TOUCH ${BEGUN})
endif()
set(SOURCES_AT_ONCE 48) # the more, the less it takes; but the first edit costs them all
if(SANITIZE)
  set(SOURCES_AT_ONCE 100)
endif()

function(unite target)
  get_target_property(sources ${target} SOURCES)
  # Those of the first build, so that a new source moves none to another group.
  set(UNITED_${target} "${sources}" CACHE STRING "")
  mark_as_advanced(UNITED_${target})
  foreach(source IN LISTS UNITED_${target})
    cmake_path(GET source PARENT_PATH folder)
    cmake_path(RELATIVE_PATH folder BASE_DIRECTORY ${CMAKE_SOURCE_DIR})
    string(MAKE_C_IDENTIFIER "${folder}" folder)
    list(APPEND in_${folder} ${source})
    list(LENGTH in_${folder} count)
    math(EXPR number "(${count} - 1) / ${SOURCES_AT_ONCE}")
    set(group ${folder}_${number})
    set_source_files_properties(${source} PROPERTIES UNITY_GROUP ${group})
    list(APPEND sources_${group} ${source})
    if(${source} IS_NEWER_THAN ${BEGUN})
      list(APPEND edited ${group})
    endif()
  endforeach()
  foreach(group IN LISTS edited)
    set_source_files_properties(${sources_${group}} PROPERTIES SKIP_UNITY_BUILD_INCLUSION ON)
  endforeach()
  # GCC takes united sources for a header.
  set_target_properties(${target} PROPERTIES UNITY_BUILD ON UNITY_BUILD_MODE GROUP
    UNITY_BUILD_CODE_BEFORE_INCLUDE "#pragma GCC diagnostic ignored \"-Wsubobject-linkage\"")
endfunction()
