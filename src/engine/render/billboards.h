#pragma once

#include "engine/math/vectors.h"

namespace engine {

class Mesh;

// Four corners around a middle, in the order of their making.
void StartQuads(Mesh& mesh);
void AddQuad(Mesh& mesh, const Vector3& middle, const Vector3& halfRight, const Vector3& halfUp, const Colour& colour,
             const Rect& uv = {0, 0, 1, 1});

// The same with normals that lead from its middle to its corners, for what is round.
void AddBall(Mesh& mesh, const Vector3& middle, const Vector3& halfRight, const Vector3& halfUp, const Colour& colour);

// From its foot to a point at the end of the way.
void AddStreak(Mesh& mesh, const Vector3& foot, const Vector3& halfRight, const Vector3& way, const Colour& colour);

} // namespace engine
