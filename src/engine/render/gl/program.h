#pragma once

#include <GLES3/gl3.h>

#include <cstdint>
#include <string>
#include <vector>

#include "engine/render/material.h"

namespace engine {

// How a shader's pixels meet those that are there. The first lines of its text say so: "// blend: alpha".
enum class Blending { NONE, ALPHA, ADD };

struct ShaderTraits {
    Blending blend = Blending::NONE;
    bool writesDepth = true;
    bool isTwoSided = false;

    void HideAll() {
        blend = Blending::NONE;
        writesDepth = true;
    }
};

// A compiled shader. It reads its values by name: from the material, or else from the global ones.
class Program {
public:
    Program(const std::string& name, const std::string& text, const std::string& switches);

    void Use() const { glUseProgram(id); }
    void Use(const ShaderValues* material) const; // with its values
    // Textures that passes bind themselves are not looked for by name.
    GLint Find(const char* uniform) const { return glGetUniformLocation(id, uniform); }

    ShaderTraits traits;

private:
    friend class Programs;
    struct Uniform {
        std::string name;
        GLenum type;
        GLint location;
        GLint unit; // of a texture
    };
    void ReadUniforms();

    GLuint id;
    std::vector<Uniform> uniforms;
    std::uint64_t lastFrame = 0; // that asked for it
};

// Parts of shaders that depend on what is drawn, and not on its material.
enum ShaderPart : unsigned {
    FACETED = 1,
    GLYPHS = 2,
    MASKED = 4,
    PREMULTIPLIED = 8,
    PLAIN = 16,
    DULL = 32,
    CALM = 64,
    LAMPS = 128,  // within the light of some
    SUNLIT = 256, // where no shadow can fall
    SHADED = 512, // where shadows fall, though it is plain
    YIELDING = 1024
};

class Programs {
public:
    // With those parts on, and those that the material's and the global keywords switch. An unknown shader is logged
    // once, and "lit" stands in.
    static const Program& Get(const std::string& shader, const ShaderValues* material, unsigned parts = 0);
    static void Clear();
    // Frees those that nobody has asked for in this frame. The device still has them on the disk.
    static void FreeUnused();
};

// The units of textures that the passes bind for all shaders.
namespace unit {
constexpr GLint mask = 6;
constexpr GLint picture = 7;
constexpr GLint shadow = 8;
constexpr GLint sceneDepth = 9;
constexpr GLint mirrored = 10;
constexpr GLint aurora = 11;
constexpr GLint count = 12;
} // namespace unit
void BindTexture(GLint unit, GLuint texture);
void SetFilter(GLint filter); // of the texture that was bound last

} // namespace engine
