#include <GLES3/gl3.h>
#include <benchmark/benchmark.h>

#include <algorithm>
#include <cstdio>
#include <ctime>
#include <limits>

#include "engine/objects/frame.h"
#include "engine/render/drawing.h"
#include "sights.h"

using namespace sights;

namespace {

// Of all threads, once they have drawn what is under way.
double ProcessorMilliseconds() {
    glFinish();
    timespec time{};
    clock_gettime(CLOCK_PROCESS_CPUTIME_ID, &time);
    return time.tv_sec * 1e3 + time.tv_nsec * 1e-6;
}

// The least of some times, for other programs slow this one down.
struct Least {
    double milliseconds = std::numeric_limits<double>::infinity();

    template <class Work>
    void Measure(const Work& work) {
        const double start = ProcessorMilliseconds();
        work();
        milliseconds = std::min(milliseconds, ProcessorMilliseconds() - start);
    }
};

// A picture of the same size that is filled without the engine. How long that takes says how quick a machine is.
class PlainPicture {
public:
    PlainPicture() {
        Add(GL_VERTEX_SHADER, R"(#version 300 es
            out vec2 place;
            void main() {
                place = vec2(gl_VertexID & 1, gl_VertexID >> 1) * 2.0;
                gl_Position = vec4(place * 2.0 - 1.0, 0.0, 1.0);
            })");
        Add(GL_FRAGMENT_SHADER, R"(#version 300 es
            precision highp float;
            uniform sampler2D before;
            in vec2 place;
            out vec4 shown;
            void main() { shown = sqrt(0.5 * (texture(before, place) + texture(before, place.yx)) + place.xyxy); })");
        glLinkProgram(program);
        glGenTextures(2, textures);
        for (const GLuint texture : textures) {
            glBindTexture(GL_TEXTURE_2D, texture);
            glTexStorage2D(GL_TEXTURE_2D, 1, GL_RGBA8, size.x, size.y);
            glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MIN_FILTER, GL_LINEAR);
        }
        glGenFramebuffers(1, &surface);
        glBindFramebuffer(GL_FRAMEBUFFER, surface);
        glFramebufferTexture2D(GL_FRAMEBUFFER, GL_COLOR_ATTACHMENT0, GL_TEXTURE_2D, textures[0], 0);
    }

    void Fill() const {
        glBindFramebuffer(GL_FRAMEBUFFER, surface);
        glViewport(0, 0, size.x, size.y);
        glUseProgram(program);
        glActiveTexture(GL_TEXTURE0);
        glBindTexture(GL_TEXTURE_2D, textures[1]);
        glDisable(GL_DEPTH_TEST);
        glDisable(GL_BLEND);
        glDisable(GL_CULL_FACE);
        glDrawArrays(GL_TRIANGLES, 0, 3);
    }

private:
    void Add(GLenum kind, const char* text) const {
        const GLuint shader = glCreateShader(kind);
        glShaderSource(shader, 1, &text, nullptr);
        glCompileShader(shader);
        glAttachShader(program, shader);
    }

    static constexpr engine::IntVector2 size{1280, 720};
    const GLuint program = glCreateProgram();
    GLuint textures[2], surface = 0;
};

// What a frame takes of the processor, which also draws it: on a small machine, that and not the clock says how smooth
// the game is, how warm the machine gets, and how long its battery lasts. The goal holds on quick and slow ones alike.
void ProcessorTimeAt(benchmark::State& state, const Sight& sight, int goal) {
    constexpr int count = 4;
    Captain captain;
    captain.BeginOrGoOn();
    GoTo(captain, sight);
    Drawing::Shot(); // reads fonts and shaders
    Least plain;
    const PlainPicture picture;
    for (int time = 0; time < 100; ++time) {
        plain.Measure([&] {
            for (int fill = 0; fill < count; ++fill) picture.Fill();
        });
    }
    Drawing::Start(false);
    captain("frames 60"); // until what is far has its coarse forms
    Least drawn;
    for (auto _ : state) {
        drawn.Measure([] {
            for (int frame = 0; frame < count; ++frame) engine::Frame::Run(1 / 60.0);
        });
    }
    char label[60];
    std::snprintf(label, sizeof(label), "%.1f ms = %.1f fills|at most %d fills", drawn.milliseconds / count,
                  drawn.milliseconds / plain.milliseconds, goal);
    state.SetLabel(label);
}

const Sight& Named(std::string_view name) { return *std::ranges::find(all, name, &Sight::name); }

BENCHMARK_CAPTURE(ProcessorTimeAt, harbour, Named("harbour at noon"), 18)->Iterations(100);
BENCHMARK_CAPTURE(ProcessorTimeAt, open_sea, Named("open sea at noon"), 13)->Iterations(100);

} // namespace

BENCHMARK_MAIN();
