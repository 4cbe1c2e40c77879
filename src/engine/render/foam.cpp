/*
 * Sums up how strongly foam covers a place on the sea. Gather sorts the patches into a wrapping
 * grid of squares, and At looks only at the one square its place falls into, so it answers from
 * the last Gather, or 0 before the first.
 */
#include "engine/render/foam.h"

#include <algorithm>
#include <glm/common.hpp>
#include <glm/geometric.hpp>

#include "engine/render/particle_system.h"

namespace engine {
namespace {

constexpr float squareSide = 4; // metres
constexpr int squaresAcross = 64;

IntVector2 SquareOf(const Vector2& place) { return IntVector2(glm::floor(place / squareSide)); }

// Places that lie far apart share a square.
int IndexOf(const IntVector2& square) {
    // The masks need a power of two and also wrap negatives: column 65 becomes 1, column -1
    // becomes 63.
    return (square.y & (squaresAcross - 1)) * squaresAcross + (square.x & (squaresAcross - 1));
}

} // namespace

FoamCover::FoamCover() : squares(squaresAcross * squaresAcross) {}

void FoamCover::Gather() {
    for (auto& square : squares) square.clear();
    patches.clear();
    ParticleSystem::AddFoam(patches);
    for (const Foam& patch : patches) {
        const IntVector2 first = SquareOf(patch.middle - patch.radius), last = SquareOf(patch.middle + patch.radius);
        for (int y = first.y; y <= last.y; ++y) {
            for (int x = first.x; x <= last.x; ++x) squares[IndexOf({x, y})].push_back(patch);
        }
    }
}

float FoamCover::At(const Vector2& place) const {
    float strength = 0;
    for (const Foam& patch : squares[IndexOf(SquareOf(place))]) {
        const Vector2 away = (place - patch.middle) / patch.radius;
        // Half a radius away, 0.75 of the strength is left. Patches from far squares that share
        // the index add 0.
        strength += patch.strength * std::max(1 - glm::dot(away, away), 0.0f);
    }
    return std::min(strength, 1.0f);
}

} // namespace engine
