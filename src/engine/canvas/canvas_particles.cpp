/*
 * Draws the particles of the ParticleSystem on the same object as a canvas graphic. Each late
 * frame marks the graphic as changed while there are particles, and Paint then copies the system's
 * mesh into the rectangle's space.
 */
#include "engine/canvas/canvas_particles.h"

#include "engine/objects/scene_object.h"
#include "engine/reflection/type_builder.h"
#include "engine/render/particle_system.h"
#include "engine/render/viewing.h"

namespace engine {

void CanvasParticles::OnCreated() {
    particles = object->Get<ParticleSystem>();
    if (particles) particles->isReplaced = true;
}

void CanvasParticles::OnLateFrame() {
    const bool isEmpty = !particles || particles->ParticleCount() == 0;
    // The first empty frame still counts as a change, so that the last particles disappear; later
    // ones cost nothing.
    if (!isEmpty || !wasEmpty) MarkChanged();
    wasEmpty = isEmpty;
}

void CanvasParticles::Paint(CanvasPainter& painter) {
    if (!particles) return;
    const View fromTheFront(glm::mat4(transform->Scale().x), glm::mat4(1)); // sizes grow with the canvas
    const Mesh* mesh = particles->Shape(fromTheFront);
    if (!mesh) return;
    painter.Use(particles->Picture(), GetMaterial().Get());
    std::uint32_t last = 0;
    for (const MeshVertex& vertex : mesh->vertices)
        last = painter.AddVertex(transform->ToLocal(vertex.position), vertex.uv, Unpack(vertex.colour));
    // The vertices were added in one run, so its start follows from its end: 4 vertices ending at
    // 13 start at 10.
    const auto first = last + 1 - static_cast<std::uint32_t>(mesh->vertices.size());
    for (std::size_t at = 0; at + 2 < mesh->indices.size(); at += 3)
        painter.AddTriangle(first + mesh->indices[at], first + mesh->indices[at + 1], first + mesh->indices[at + 2]);
}

void CanvasParticles::Describe(TypeBuilder<CanvasParticles>& type) { type.Base<Graphic>(); }

} // namespace engine
