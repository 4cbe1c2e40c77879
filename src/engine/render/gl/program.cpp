/*
 * Builds OpenGL programs from the shader texts, one for each combination of switches that is asked
 * for, and keeps them. Programs::Get packs parts, keywords and textures into a number and looks
 * for a variant under it. If there is none, Make turns the same bits back into definitions, and
 * the Program constructor compiles, links and lists the uniforms. Switches and Make must therefore
 * go through their lists in the same order. Program::Use later fills the listed uniforms, and
 * FreeUnused drops variants that the current frame hasn't asked for.
 */
#include "engine/render/gl/program.h"

#include <algorithm>
#include <map>
#include <memory>
#include <stdexcept>

#include "engine/console/log.h"
#include "engine/objects/time.h"
#include "engine/render/gl/drawn_texture.h"
#include "engine/render/shader_texts.h"

namespace engine {
namespace {

// Only shaders with that word in their text differ by the part.
struct Part {
    const char* name;
    // Without this in its text a shader ignores the part, which spares a second program that would
    // be just the same.
    const char* sign;
};
// The place in this list is the bit in ShaderPart: LAMPS is at 7, and 1 << 7 is 128. Both have to
// change together.
constexpr Part parts[] = {
    {"FACETED", "FACE "},   {"GLYPHS", "GLYPHS"}, {"MASKED", "MASKED"},    {"PREMULTIPLIED", "PREMULTIPLIED"},
    {"PLAIN", "PLAIN"},     {"DULL", "DULL"},     {"CALM", "CALM"},        {"LAMPS", "Lamp"},
    {"SUNLIT", "Sunshine"}, {"SHADED", "SHADED"}, {"YIELDING", "YIELDING"}};
// Must be the length of the list above, since the bits of keywords begin here. In 32 bits that
// leaves 21 for a shader's keywords and textures together.
constexpr int partCount = 11;

struct Shader {
    std::string name;
    std::string text;
    std::vector<std::string> keywords; // that it knows
    std::vector<std::string> textures; // that it can do without
    unsigned parts;                    // by which it differs
    // A map doesn't move its entries, so references from Programs::Get outlast the adding of other
    // variants.
    std::map<unsigned, Program> variants;
};
std::map<std::string, std::unique_ptr<Shader>, std::less<>> shaders;

// Reads only the shader's own text, not what it includes. If both kinds of blending are named, add
// wins.
ShaderTraits ReadTraits(const std::string& text) {
    const auto isSaid = [&](const char* about, const char* word) {
        return std::ranges::count(WordsAbout(text, about), word) > 0;
    };
    ShaderTraits traits;
    if (isSaid("blend", "alpha")) traits.blend = Blending::ALPHA;
    if (isSaid("blend", "add")) traits.blend = Blending::ADD;
    traits.writesDepth = !isSaid("depth", "read");
    traits.isTwoSided = isSaid("sides", "both");
    return traits;
}

// 0 means that the sampler has no fixed unit, so no fixed unit may ever be 0.
GLint FixedUnit(const std::string& sampler) {
    static const std::map<std::string, GLint> units{{"mask", unit::mask},         {"picture", unit::picture},
                                                    {"shadowMap", unit::shadow},  {"sceneDepth", unit::sceneDepth},
                                                    {"mirrored", unit::mirrored}, {"aurora", unit::aurora}};
    const auto found = units.find(sampler);
    return found == units.end() ? 0 : found->second;
}

GLuint Compile(GLenum stage, const std::string& name, const std::string& text) {
    const GLuint shader = glCreateShader(stage);
    const char* start = text.c_str();
    glShaderSource(shader, 1, &start, nullptr);
    glCompileShader(shader);
    GLint isCompiled = 0;
    glGetShaderiv(shader, GL_COMPILE_STATUS, &isCompiled);
    if (isCompiled) return shader;
    // Longer logs are cut off. The length that comes back leaves out the closing zero.
    std::string reason(2000, '\0');
    GLsizei length = 0;
    glGetShaderInfoLog(shader, static_cast<GLsizei>(reason.size()), &length, reason.data());
    throw std::runtime_error("shader " + name + ": " + reason.substr(0, length));
}

// One bit for each keyword that is on, then one for each texture that is set.
unsigned Switches(const Shader& shader, const ShaderValues* material) {
    const ShaderValues& global = GlobalShaderValues();
    unsigned switches = 0;
    int bit = 0;
    for (const std::string& keyword : shader.keywords) {
        // With two keywords and one texture, the second keyword on and the texture set give 2 + 4
        // = 6.
        switches |= (global.HasKeyword(keyword) || (material && material->HasKeyword(keyword))) << bit++;
    }
    for (const std::string& texture : shader.textures) {
        switches |= (global.GetTexture(texture) || (material && material->GetTexture(texture))) << bit++;
    }
    return switches;
}

// What the shader adds to the text that all have in common.
std::string OwnText(const std::string& text) {
    std::string whole;
    // Included texts come first, so that the shader can use what they define. What they include
    // themselves is not followed.
    for (const std::string& included : WordsAbout(text, "include")) whole += shaderTexts.at(included);
    return whole + text;
}

// The common text is not searched, since a sign in it would make every shader differ by that part.
unsigned PartsIn(const std::string& ownText) {
    unsigned known = 0;
    for (int part = 0; part < partCount; ++part) {
        known |= (ownText.find(parts[part].sign) != std::string::npos) << part;
    }
    return known;
}

std::unique_ptr<Shader> Load(const std::string& name) {
    const auto found = shaderTexts.find(name);
    if (found == shaderTexts.end()) {
        Log::Error("[Render] There is no shader " + name);
        // Programs::Get keeps this under the name that was asked for, so the error isn't repeated,
        // but its variants are compiled apart from those of "lit" itself. The text of "lit" must
        // exist, or this would never end.
        return Load("lit");
    }
    const std::string& text = found->second;
    return std::make_unique<Shader>(Shader{.name = name,
                                           .text = text,
                                           .keywords = WordsAbout(text, "keywords"),
                                           .textures = WordsAbout(text, "textures"),
                                           .parts = PartsIn(OwnText(text)),
                                           .variants = {}});
}

Program Make(const Shader& shader, unsigned variant) {
    std::string definitions;
    int bit = 0;
    const auto define = [&](const std::string& word) {
        // The bit advances even when it is off, or all later words would be read from the wrong
        // place.
        if (variant >> bit++ & 1) definitions += "#define " + word + "\n";
    };
    for (const Part& part : parts) define(part.name);
    for (const std::string& keyword : shader.keywords) define(keyword);
    for (const std::string& texture : shader.textures) define("HAS" + texture);
    return Program(shader.name, shader.text, definitions);
}

} // namespace

Program::Program(const std::string& name, const std::string& text, const std::string& switches)
    : traits(ReadTraits(text)), id(glCreateProgram()) {
    // The version has to be the very first line, and the switches must be defined before any text
    // that asks for them.
    const std::string head =
        "#version 300 es\nprecision highp float;\nprecision highp int;\nprecision highp sampler2D;\n" + switches;
    const std::string body = shaderTexts.at("common") + OwnText(text);
    // One text holds both stages, and this definition chooses between them.
    const GLuint vertex = Compile(GL_VERTEX_SHADER, name, head + "#define VERTEX\n" + body);
    const GLuint fragment = Compile(GL_FRAGMENT_SHADER, name, head + "#define FRAGMENT\n" + body);
    glAttachShader(id, vertex);
    glAttachShader(id, fragment);
    glLinkProgram(id);
    for (const GLuint shader : {vertex, fragment}) {
        glDetachShader(id, shader); // else the device keeps its text and all that it made of it
        glDeleteShader(shader);
    }
    GLint isLinked = 0;
    glGetProgramiv(id, GL_LINK_STATUS, &isLinked);
    if (!isLinked) throw std::runtime_error("shader " + name + " does not link");
    const GLuint frame = glGetUniformBlockIndex(id, "Frame");
    // All programs read the block from binding 0, so it is filled once for all of them. A shader
    // that doesn't use it has no index.
    if (frame != GL_INVALID_INDEX) glUniformBlockBinding(id, frame, 0);
    // A plain variant covers what is behind it, whatever the text says about blending and depth.
    // Its sides stay as they were.
    if (switches.find("PLAIN") != std::string::npos) traits.HideAll();
    ReadUniforms();
}

// Leaves this program in use, because glUniform1i writes to the current one. Programs::Get may
// come here, so a caller has to call Use after Get, not before.
void Program::ReadUniforms() {
    glUseProgram(id);
    GLint count = 0, nextUnit = 0;
    glGetProgramiv(id, GL_ACTIVE_UNIFORMS, &count);
    for (GLint index = 0; index < count; ++index) {
        char name[100];
        GLint size;
        Uniform uniform{};
        glGetActiveUniform(id, index, sizeof(name), nullptr, &size, &uniform.type, name);
        uniform.name = name;
        uniform.location = glGetUniformLocation(id, name);
        // Members of the uniform block are listed as well, but have no location.
        if (uniform.location < 0) continue;
        if (const GLint fixed = FixedUnit(uniform.name); fixed > 0) {
            // Set once and not listed, so Use leaves these units to the passes that bind them.
            glUniform1i(uniform.location, fixed);
        } else {
            // Own textures count up from 0, and the fixed units begin at 6, so a shader has room
            // for six.
            if (uniform.type == GL_SAMPLER_2D) glUniform1i(uniform.location, uniform.unit = nextUnit++);
            uniforms.push_back(uniform);
        }
    }
}

void Program::Use(const ShaderValues* material) const {
    Use();
    const ShaderValues& global = GlobalShaderValues();
    // A material's value wins even if it is zero; only a missing one is looked up among the global
    // values.
    const auto find = [&](auto finder, std::string_view name) {
        const auto* own = material ? (material->*finder)(name) : nullptr;
        return own ? own : (global.*finder)(name);
    };
    for (const Uniform& uniform : uniforms) {
        if (uniform.type == GL_FLOAT) {
            const float* value = find(&ShaderValues::FindFloat, uniform.name);
            // A uniform keeps its value between draws, so a missing one is set to 0, or that of
            // the last material would show.
            glUniform1f(uniform.location, value ? *value : 0);
        } else if (uniform.type == GL_FLOAT_VEC4) {
            const Vector4* value = find(&ShaderValues::FindVector, uniform.name);
            const Vector4 shown = value ? *value : Vector4(0);
            glUniform4f(uniform.location, shown.x, shown.y, shown.z, shown.w);
        } else if (uniform.type == GL_SAMPLER_2D) {
            const Asset<Texture>* texture = find(&ShaderValues::FindTexture, uniform.name);
            DrawnTexture::Bind(uniform.unit, texture ? texture->Get() : nullptr);
        }
    }
}

void BindTexture(GLint unit, GLuint texture) {
    glActiveTexture(GL_TEXTURE0 + unit);
    glBindTexture(GL_TEXTURE_2D, texture);
}

void SetFilter(GLint filter) {
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MIN_FILTER, filter);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MAG_FILTER, filter);
}

const Program& Programs::Get(const std::string& name, const ShaderValues* material, unsigned wanted) {
    auto found = shaders.find(name);
    if (found == shaders.end()) found = shaders.emplace(name, Load(name)).first;
    Shader& shader = *found->second;
    // Switches of 6 and FACETED give 6 << 11 | 1 = 12289. Parts that the shader doesn't know are
    // masked out first.
    const unsigned variant = (wanted & shader.parts) | Switches(shader, material) << partCount;
    auto program = shader.variants.find(variant);
    // A new variant is compiled right here, amid the drawing, and an error in it is thrown to
    // whoever draws.
    if (program == shader.variants.end()) program = shader.variants.emplace(variant, Make(shader, variant)).first;
    program->second.lastFrame = Time::frame;
    return program->second;
}

// Ends all references that Get has given out.
void Programs::Clear() { shaders.clear(); }

// Belongs after all drawing of a frame: before it, nothing has been asked for yet, and every
// variant would go. The shaders themselves stay, so only compiling has to be done again.
void Programs::FreeUnused() {
    for (auto& [name, shader] : shaders) {
        std::erase_if(shader->variants, [](const auto& variant) {
            const Program& program = variant.second;
            const bool isUnused = program.lastFrame < Time::frame;
            if (isUnused) glDeleteProgram(program.id);
            return isUnused;
        });
    }
}

} // namespace engine
