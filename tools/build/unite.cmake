# unite(TARGET [HEADERS...]) has many sources compiled as one, which takes a third of the time, until somebody edits one
# of them. From then on they are compiled one by one, so that the next edit is quick. HEADERS are all that they can
# include, by default every one of the project. Where a header gets a name that an unedited source keeps to itself
# ("ambiguous"), touch that source.
set(BEGUN ${CMAKE_BINARY_DIR}/CMakeFiles/begun)
if(NOT EXISTS ${BEGUN})
  file(TOUCH ${BEGUN})
endif()
set(SOURCES_AT_ONCE 48) # the more, the less it takes; but the first edit costs them all
file(GLOB_RECURSE ALL_HEADERS src/*.h tools/*.h tests/*.h)

function(unite target)
  # As they were in the first build, so that a new source moves none to another group.
  if(NOT GROUPS_${target})
    if(NOT ARGN)
      set(ARGN ${ALL_HEADERS})
    endif()
    get_target_property(all ${target} SOURCES)
    foreach(source IN LISTS all)
      get_source_file_property(isGenerated ${source} GENERATED)
      if(NOT isGenerated)
        list(APPEND sources ${source})
      endif()
    endforeach()
    execute_process(COMMAND awk -v limit=${SOURCES_AT_ONCE} -f ${CMAKE_SOURCE_DIR}/tools/build/group.awk
      ${ARGN} ${sources} OUTPUT_VARIABLE groups COMMAND_ERROR_IS_FATAL ANY)
    string(REGEX MATCHALL "[0-9]+" groups "${groups}")
    set(UNITED_${target} "${sources}" CACHE INTERNAL "")
    set(GROUPS_${target} "${groups}" CACHE INTERNAL "")
  endif()
  foreach(source group IN ZIP_LISTS UNITED_${target} GROUPS_${target})
    if(group EQUAL 0)
      continue()
    endif()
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
