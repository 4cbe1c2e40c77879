# Writes a test for each suite of PROGRAM into the file OUTPUT, for ctest; those with most to do begin first.
execute_process(COMMAND ${PROGRAM} --gtest_list_tests OUTPUT_VARIABLE list COMMAND_ERROR_IS_FATAL ANY)
string(REGEX REPLACE "#[^\n]*" "" list "${list}")
string(REGEX MATCHALL "[^ \n]+\\.\n( [^\n]*\n)+" suites "${list}")
set(tests "")
foreach(suite IN LISTS suites)
  string(REGEX MATCH "^[^\n]+[^.\n]" name "${suite}")
  string(REGEX MATCHALL "\n " cases "${suite}")
  list(LENGTH cases count)
  string(APPEND tests "add_test([[${name}]] [[${PROGRAM}]] [[--gtest_filter=${name}.*]])\n"
    "set_tests_properties([[${name}]] PROPERTIES WORKING_DIRECTORY [[${FOLDER}]] TIMEOUT 300 COST ${count})\n")
endforeach()
file(WRITE ${OUTPUT} "${tests}")
