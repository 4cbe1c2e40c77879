# Writes the texts of all shaders in FOLDER into the source file OUTPUT, and the constants of the header NUMBERS before
# what they have in common.
file(READ ${NUMBERS} header)
string(REGEX MATCHALL "float [A-Za-z]+ = [0-9.]+" numbers "${header}")
list(JOIN numbers ";\nconst " numbers)
file(GLOB files ${FOLDER}/*.glsl)
set(entries "")
foreach(file IN LISTS files)
  cmake_path(GET file STEM name)
  file(READ ${file} text)
  if(name STREQUAL common)
    string(PREPEND text "const ${numbers};\n")
  endif()
  string(APPEND entries "    {\"${name}\", R\"glsl(${text})glsl\"},\n")
endforeach()
file(WRITE ${OUTPUT} "#include \"engine/render/shader_texts.h\"

namespace engine {

const std::map<std::string, std::string, std::less<>> shaderTexts{
${entries}};

} // namespace engine
")
