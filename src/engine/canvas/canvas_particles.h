#pragma once

#include "engine/canvas/graphic.h"

namespace engine {

class ParticleSystem;

// Shows the particles of the system beside it on the canvas in place of the scene. Their metres are canvas units.
class CanvasParticles final : public Graphic {
public:
    static void Describe(TypeBuilder<CanvasParticles>& type);

private:
    void OnCreated() override;
    void OnLateFrame() override;
    void Paint(CanvasPainter& painter) override;

    Ref<ParticleSystem> particles;
    bool wasEmpty = true;
};

} // namespace engine
