#include "engine/render/render_texture.h"

#include <utility>

#include "engine/render/drawing.h"

namespace engine {
namespace {

struct ReadBackRequest {
    RenderTexture* texture;
    Callback<bool> completed;
};

std::vector<std::unique_ptr<RenderTexture>> textures;
std::vector<ReadBackRequest> requests;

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
    requests.clear();
    textures.clear();
}

void RenderTexture::Release() {
    width = height = 0;
    pixels = {};
    drawn = {};
    wasDrawn = false;
}

void RenderTexture::ReadBack() {
    if (std::exchange(wasDrawn, false)) Drawing::ReadBack(*this);
    if (pixels.empty()) SetSize(width, height);
}

void RenderTexture::ReadBackLater(Callback<bool> completed) { requests.push_back({this, std::move(completed)}); }

void RenderTexture::FinishReadBacks() {
    for (const auto& request : std::exchange(requests, {})) {
        const bool isThere = !request.texture->IsReleased();
        if (isThere) request.texture->ReadBack();
        request.completed(isThere);
    }
}

} // namespace engine
