# unite(TARGET) has many sources compiled as one, which takes a third of the time, until somebody edits one of them. From
# then on they are compiled one by one, so that the next edit is quick. Their helpers need names of their own.
set(BEGUN ${CMAKE_BINARY_DIR}/begun)
if(NOT EXISTS ${BEGUN})
  file(TOUCH ${BEGUN})
endif()
set(SOURCES_AT_ONCE 96) # the more, the less it takes; but the first edit costs them all

function(unite target)
  get_target_property(sources ${target} SOURCES)
  # Those of the first build, so that a new source moves none to another group.
  set(UNITED_${target} "${sources}" CACHE STRING "")
  mark_as_advanced(UNITED_${target})
  set(count 0)
  foreach(source IN LISTS UNITED_${target})
    get_source_file_property(isGenerated ${source} GENERATED)
    if(isGenerated)
      continue()
    endif()
    math(EXPR group "${count} / ${SOURCES_AT_ONCE}")
    math(EXPR count "${count} + 1")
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
