# Writes the texts of all shaders in FOLDER into the source file OUTPUT.
file(GLOB files ${FOLDER}/*.glsl)
set(entries "")
foreach(file IN LISTS files)
  cmake_path(GET file STEM name)
  file(READ ${file} text)
  string(APPEND entries "    {\"${name}\", R\"glsl(${text})glsl\"},\n")
endforeach()
file(WRITE ${OUTPUT} "#include \"engine/render/shader_texts.h\"

namespace engine {

const std::map<std::string, std::string, std::less<>> shaderTexts{
${entries}};

} // namespace engine
")
