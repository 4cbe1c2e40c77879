/*
 * Keeps the textures that cameras and blits draw into, and brings their pixels to the processor.
 * The list here owns each texture that Make creates, while assets and waiting requests merely
 * point to it. Blits write the pixels directly; what cameras drew arrives through ReadBack, at
 * once or when FinishReadBacks works off the requests.
 */
#include "engine/render/render_texture.h"

#include <map>
#include <stdexcept>
#include <utility>

#include "engine/console/log.h"
#include "engine/render/drawing.h"

namespace engine {
namespace {

struct ReadBackRequest {
    RenderTexture* texture;
    Callback<bool> completed;
};

std::vector<std::unique_ptr<RenderTexture>> textures;
std::vector<ReadBackRequest> requests;
std::map<std::string, RenderTexture::Operation> operations;

} // namespace

Asset<RenderTexture> RenderTexture::Make(int width, int height, std::string name) {
    if (width < 1 || height < 1 || width > largestSize || height > largestSize) return {};
    auto made = std::make_unique<RenderTexture>();
    made->name = std::move(name);
    made->width = width;
    made->height = height;
    made->isPremultiplied = true;
    textures.push_back(std::move(made));
    return Asset<RenderTexture>(textures.back().get());
}

void RenderTexture::FreeAll() {
    // Requests hold bare pointers into the textures, so they go first; their callbacks are not
    // called.
    requests.clear();
    textures.clear();
}

void RenderTexture::Release() {
    // A width of 0 is what marks it as released. The object itself stays, so a waiting request can
    // still ask it.
    width = height = 0;
    Pixels() = {};
    drawn = {};
    wasDrawn = false;
}

void RenderTexture::PrepareForBlit() {
    // Otherwise a later ReadBack would fetch the cameras' picture over the blit.
    wasDrawn = false;
    if (Pixels().empty()) SetSize(width, height);
    ++version;
}

void RenderTexture::CopyFrom(const Texture& source) {
    PrepareForBlit();
    if (source.width == width && source.height == height && !source.Pixels().empty()) {
        Pixels() = source.Pixels();
        return;
    }
    for (int y = 0; y < height; ++y) {
        for (int x = 0; x < width; ++x) {
            // Samples at the middle of each texel, with rows counted from the top: of 4 rows, row
            // 0 reads at 0.875.
            SetTexel(x, y, source.Sample({(x + 0.5f) / width, 1 - (y + 0.5f) / height}));
        }
    }
}

void RenderTexture::BlitFrom(const Texture& source, const Material& material) {
    const auto operation = operations.find(material.shader);
    if (operation == operations.end()) throw std::logic_error("no operation for blits through " + material.shader);
    // Only after the lookup, so that a missing operation leaves the texture as it was.
    PrepareForBlit();
    operation->second(material, source, *this);
}

void RenderTexture::AddOperation(std::string shader, Operation operation) { operations[std::move(shader)] = operation; }

void RenderTexture::ReadBack() {
    if (std::exchange(wasDrawn, false)) Drawing::ReadBack(*this);
    if (Pixels().empty()) SetSize(width, height);
}

void RenderTexture::ReadBackLater(Callback<bool> completed) { requests.push_back({this, std::move(completed)}); }

void RenderTexture::FinishReadBacks() {
    // Takes the list away first: a callback may ask for another read back, which then waits for
    // the next call.
    for (const auto& request : std::exchange(requests, {})) {
        const bool isThere = !request.texture->IsReleased();
        if (isThere) request.texture->ReadBack();
        Guarded("[RenderTexture] after reading back", [&] { request.completed(isThere); });
    }
}

} // namespace engine
